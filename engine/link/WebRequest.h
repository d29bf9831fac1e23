// Fetches a file or a picture.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/link/HttpHeaders.h"

// A handle, used on the main thread: copies share one request, and a default one is none. Giving up the last
// copy cancels the transfer. There is no time limit; watch the progress, which moves whenever bytes arrive.
class WebRequest {
public:
    enum class Redirects { Follow, Report };

    WebRequest() = default;
    WebRequest(std::nullptr_t) {}
    // On their way at once.
    static WebRequest Get(std::string url, HttpHeaders headers = {}, Redirects redirects = Redirects::Follow);
    static WebRequest Head(std::string url, HttpHeaders headers = {});

    explicit operator bool() const { return state_ != nullptr; }
    const std::string& Url() const;
    bool IsDone() const;
    const std::string& Error() const;  // why no complete answer came; "" while all is well, whatever the status
    int Status() const;                // 0 without an answer
    std::string Header(std::string_view name) const;
    const std::string& Data() const;   // the body, empty until done
    std::string TakeData();            // the same without a copy; then it is gone
    float Progress() const;            // 0..1

private:
    struct State;
    const State& Read() const;

    std::shared_ptr<State> state_;
};
