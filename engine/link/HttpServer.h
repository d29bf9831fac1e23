// A small HTTP server on the loopback address, for playing on one machine and for tests. It refuses requests that web pages
// make in a browser. It also refuses other users' programs, if the system tells to which user a connection belongs.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/link/HttpHeaders.h"

class HttpServer {
public:
    struct Request {
        std::string method;  // "GET", "HEAD", "POST", ...
        std::string path;    // without the query, escapes decoded
        std::string query;   // what follows "?", as sent
        HttpHeaders headers;
        std::string body;
    };

    // A handler answers in one piece with Send, or in several with Begin and Write. Stall and Cut simulate faults for tests.
    class Answer {
    public:
        static constexpr long long Unknown = -1;  // length of a body that is sent in chunks; the client isn't told any length

        HttpHeaders headers;
        virtual void Send(int status, std::string_view body = {}) = 0;
        virtual void Begin(int status, long long length = Unknown) = 0;
        virtual bool Write(std::string_view piece) = 0;  // false once the client has gone
        virtual void Stall() = 0;                        // sends nothing more until the client leaves or the server stops
        virtual void Cut() = 0;                          // closes the connection

    protected:
        ~Answer() = default;
    };

    // Each connection calls the handler on its own thread, so several can run at once. If it returns without an answer, the client gets 404.
    using Handler = std::function<void(const Request&, Answer&)>;

    explicit HttpServer(Handler handler, int port = 0);  // 0 takes any free port
    ~HttpServer();

    int Port() const;
    std::string Address() const;  // "http://127.0.0.1:PORT/"

private:
    struct Work;
    std::unique_ptr<Work> work_;
};
