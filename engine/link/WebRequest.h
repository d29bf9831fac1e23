// Downloads a file by HTTP, or only its headers.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/link/HttpHeaders.h"

// A handle for the main thread. Copies share one request; it is cancelled when the last copy is destroyed. Only connecting has a
// time limit. To notice a stalled transfer, watch the progress, which grows whenever bytes arrive.
class WebRequest {
public:
    enum class Redirects { Follow, Report };

    WebRequest() = default;
    WebRequest(std::nullptr_t) {}
    // Get and Head send their request immediately.
    static WebRequest Get(std::string url, HttpHeaders headers = {}, Redirects redirects = Redirects::Follow);
    static WebRequest Head(std::string url, HttpHeaders headers = {});

    explicit operator bool() const { return state_ != nullptr; }
    const std::string& Url() const;
    bool IsDone() const;
    const std::string& Error() const;  // why no complete answer came; "" otherwise, even for a status such as 404
    int Status() const;                // 0 without an answer
    std::string Header(std::string_view name) const;
    const std::string& Data() const;  // the body, empty until done
    std::string TakeData();           // moves the body out, so Data is empty afterwards
    float Progress() const;           // 0..1

private:
    struct State;
    const State& Read() const;

    std::shared_ptr<State> state_;
};
