/*
 * Hands a request to Transfer and turns the outcome into a state, a response and one call of the
 * callback. Whether the transfer ends by itself or is aborted, End does the last step.
 */
#include "engine/link/HttpRequest.h"

#include "engine/core/MainQueue.h"
#include "engine/link/Transfer.h"

std::shared_ptr<HttpRequest> HttpRequest::Post(std::string url, Callback ended) {
    return std::shared_ptr<HttpRequest>(new HttpRequest(std::move(url), std::move(ended)));
}

void HttpRequest::Send() {
    if (state_ != State::Initial) return;
    state_ = State::Processing;
    Transfer::Request request{
        .method = Transfer::Method::Post, .url = url_, .headers = headers_, .body = body_, .connectLimit = connectLimit_, .limit = limit_};
    // The callback holds the request, which keeps it alive until the transfer has ended.
    transfer_ = Transfer::Start(std::move(request), [self = shared_from_this()](Transfer::Result& result) {
        if (result.end == Transfer::End::Finished)
            self->response_ = std::make_shared<HttpResponse>(HttpResponse{result.status, std::move(result.headers), std::move(result.data)});
        self->End(result.end == Transfer::End::Finished             ? State::Finished
                  : result.end == Transfer::End::ConnectionTimedOut ? State::ConnectionTimedOut
                  : result.end == Transfer::End::TimedOut           ? State::TimedOut
                                                                    : State::Error);
    });
}

void HttpRequest::Abort() {
    // After a first Abort the state is still Processing, but the transfer is gone, so a second
    // call does nothing.
    if (state_ != State::Processing || !transfer_) return;
    transfer_->Cancel();
    transfer_ = nullptr;
    // Posted instead of called, so the callback doesn't run inside Abort.
    MainQueue::Post([self = shared_from_this()] { self->End(State::Aborted); });
}

void HttpRequest::End(State state) {
    transfer_ = nullptr;
    state_ = state;
    // The callback is moved out first, so it runs once and whatever it holds is released
    // afterwards, even the request itself.
    if (Callback ended = std::move(ended_)) ended(*this);
}
