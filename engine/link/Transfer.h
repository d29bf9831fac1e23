// One HTTP request and its response, handled by the network thread. HttpRequest, WebRequest and the web view are built on it.
#pragma once
#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/MainQueue.h"
#include "engine/link/HttpHeaders.h"

class Transfer : public std::enable_shared_from_this<Transfer> {
public:
    enum class Method { Get, Head, Post };
    enum class End { Finished, Error, ConnectionTimedOut, TimedOut };

    struct Request {
        Method method = Method::Get;
        std::string url;
        HttpHeaders headers;
        std::string body;
        double connectLimit = 60;     // seconds
        double limit = 0;             // seconds; 0: no limit
        size_t mostBytes = 64 << 20;  // a longer response is an error
        bool followsRedirects = false;
        bool tellsProgress = false;
    };
    struct Result {
        End end = End::Error;
        std::string error;
        int status = 0;
        HttpHeaders headers;
        std::string data;
    };

    // Both are called on the main thread, in the frame's phase Results, and never after Cancel.
    using Ended = std::function<void(Result&)>;
    using Progressed = std::function<void(int64_t received, int64_t total)>;  // total -1 when unknown
    static std::shared_ptr<Transfer> Start(Request request, Ended ended, Progressed progressed = {});
    void Cancel();

private:
    friend class NetworkThread;
    Transfer(Request request, Ended ended, Progressed progressed);

    // For the network thread; of these members, the main thread uses only the atomic ones and, at the end, result_:
    bool Prepare();
    void Complete(int code);
    void TellProgress();
    void PostEnd();
    static size_t OnSend(char* buffer, size_t size, size_t count, void* self);
    static size_t OnHeader(char* data, size_t size, size_t count, void* self);
    static size_t OnBody(char* data, size_t size, size_t count, void* self);
    static int OpenSocket(void* self, int purpose, struct curl_sockaddr* address);

    Request request_;
    void* easy_ = nullptr;  // curl's handle; lines_ holds its headers
    struct curl_slist* lines_ = nullptr;
    char errorText_[256] = {};
    size_t sent_ = 0;  // how many bytes of the body curl has taken
    bool refused_ = false;
    Result result_;
    std::atomic<int64_t> received_{0}, total_{-1};
    std::atomic<bool> progressPosted_{false};

    // For the main thread only:
    Ended ended_;
    Progressed progressed_;
    std::optional<MainQueue::Pending> pending_{std::in_place};
};
