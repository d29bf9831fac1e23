// One call to a server: a POST request with its own time limits, and the response.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/link/HttpHeaders.h"

struct HttpResponse {
    int status = 0;
    HttpHeaders headers;
    std::string data;  // the body
};

// For the main thread. After Send, the state changes only in the frame's phase Results. A request that was sent goes on even
// if nobody holds it any more.
class HttpRequest : public std::enable_shared_from_this<HttpRequest> {
public:
    enum class State { Initial, Processing, Finished, Error, Aborted, ConnectionTimedOut, TimedOut };
    using Callback = std::function<void(HttpRequest&)>;

    static std::shared_ptr<HttpRequest> Post(std::string url, Callback ended = {});

    const std::string& Url() const { return url_; }
    HttpHeaders& Headers() { return headers_; }
    void SetBody(std::string body) { body_ = std::move(body); }
    const std::string& Body() const { return body_; }
    void SetConnectLimit(double seconds) { connectLimit_ = seconds; }
    void SetLimit(double seconds) { limit_ = seconds; }  // for the whole request

    void Send();
    void Abort();

    State GetState() const { return state_; }
    bool IsDone() const { return state_ > State::Processing; }
    // Null until a complete answer has arrived. The state is then Finished, even if the HTTP status is an error.
    const std::shared_ptr<const HttpResponse>& Response() const { return response_; }
    void SetResponse(std::shared_ptr<const HttpResponse> response) { response_ = std::move(response); }

private:
    HttpRequest(std::string url, Callback ended) : url_(std::move(url)), ended_(std::move(ended)) {}
    void End(State state);

    std::string url_;
    Callback ended_;
    HttpHeaders headers_;
    std::string body_;
    double connectLimit_ = 20, limit_ = 60;
    State state_ = State::Initial;
    std::shared_ptr<const HttpResponse> response_;
    std::shared_ptr<class Transfer> transfer_;
};
