// One HTTP exchange, carried out by the network thread. What requests of all kinds are made of.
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
        double connectLimit = 60;  // seconds
        double limit = 0;          // seconds; 0 is none
        size_t mostBytes = 64 << 20;  // a longer body is an error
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

    // Both are called on the main thread, where the frame takes in results, and not after Cancel.
    using Ended = std::function<void(Result&)>;
    using Progressed = std::function<void(int64_t received, int64_t total)>;  // total -1 when unknown
    static std::shared_ptr<Transfer> Start(Request request, Ended ended, Progressed progressed = {});
    void Cancel();

private:
    friend class NetworkThread;
    Transfer(Request request, Ended ended, Progressed progressed);

    // The network thread's side.
    bool Prepare();
    void Complete(int code);
    void TellProgress();
    void PostEnd();
    static size_t OnSend(char* buffer, size_t size, size_t count, void* self);
    static size_t OnHeader(char* data, size_t size, size_t count, void* self);
    static size_t OnBody(char* data, size_t size, size_t count, void* self);
    static int OpenSocket(void* self, int purpose, struct curl_sockaddr* address);

    Request request_;
    void* easy_ = nullptr;  // curl's handle and header list
    struct curl_slist* lines_ = nullptr;
    char errorText_[256] = {};
    size_t sent_ = 0;  // of the body
    bool refused_ = false;
    Result result_;
    std::atomic<int64_t> received_{0}, total_{-1};
    std::atomic<bool> progressPosted_{false};

    // The main thread's side.
    Ended ended_;
    Progressed progressed_;
    std::optional<MainQueue::Pending> pending_{std::in_place};
};
