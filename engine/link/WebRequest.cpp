/*
 * Starts GET and HEAD requests through Transfer and lets callers poll them instead of waiting for
 * a callback. Get and Head create a State, whose callbacks on the main thread store the progress
 * and finally the result; the accessors reach it through Read. If the State is destroyed before
 * the end, it cancels the transfer.
 */
#include "engine/link/WebRequest.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Object.h"
#include "engine/link/Transfer.h"

struct WebRequest::State {
    std::string url;
    std::shared_ptr<Transfer> transfer;
    bool done = false;
    float progress = 0;
    Transfer::Result result;

    ~State() {
        if (!done) transfer->Cancel();
    }

    // If the progress doesn't change, callers believe that the transfer has stalled. So each arrival of data must change it.
    void Move(int64_t received, int64_t total) {
        constexpr float almost = 0.999999f;
        constexpr double half = 1 << 20;  // if the length is unknown, 1 MB counts as half
        double part = total > 0 ? double(received) / double(total) : received / (received + half);
        // 200 of 800 bytes give 0.25; with no known length, 3 MB give 0.75. If the ratio is no
        // higher than before, nextafter makes the smallest step that a float can hold.
        progress = std::max(std::min(float(part), almost), std::nextafter(progress, 1.0f));
    }

    static std::shared_ptr<State> Start(Transfer::Request request) {
        auto state = std::make_shared<State>();
        state->url = request.url;
        request.tellsProgress = true;
        // The transfer must not hold this State: the State's destructor, which runs when the last handle is gone, cancels the transfer.
        State* self = state.get();
        state->transfer = Transfer::Start(
            std::move(request),
            [self](Transfer::Result& result) {
                self->result = std::move(result);
                self->done = true;
                self->progress = 1;
            },
            [self](int64_t received, int64_t total) { self->Move(received, total); });
        return state;
    }
};

WebRequest WebRequest::Get(std::string url, HttpHeaders headers, Redirects redirects) {
    WebRequest request;
    // SIZE_MAX lifts Transfer's default limit of 64 MB on the response.
    request.state_ = State::Start(
        {.url = std::move(url), .headers = std::move(headers), .mostBytes = SIZE_MAX, .followsRedirects = redirects == Redirects::Follow});
    return request;
}

WebRequest WebRequest::Head(std::string url, HttpHeaders headers) {
    WebRequest request;
    request.state_ = State::Start({.method = Transfer::Method::Head, .url = std::move(url), .headers = std::move(headers), .followsRedirects = true});
    return request;
}

const WebRequest::State& WebRequest::Read() const {
    if (!state_) RaiseNone(typeid(WebRequest).name());
    return *state_;
}

const std::string& WebRequest::Url() const { return Read().url; }
bool WebRequest::IsDone() const { return Read().done; }
// Empty until the end, and also after a complete answer with a status such as 404, so callers must
// look at Status too.
const std::string& WebRequest::Error() const { return Read().result.error; }
int WebRequest::Status() const { return Read().result.status; }
std::string WebRequest::Header(std::string_view name) const { return Read().result.headers.Get(name); }
const std::string& WebRequest::Data() const { return Read().result.data; }
// The cast is allowed, since the State itself isn't const. The body is moved out, so Data must not
// be expected to hold it afterwards.
std::string WebRequest::TakeData() { return std::move(const_cast<State&>(Read()).result.data); }
float WebRequest::Progress() const { return Read().progress; }
