// A small HTTP server on the loopback address, for playing on one machine and for tests. It serves this user's programs alone:
// no other user's, and no page in a browser.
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

    // How a handler answers: whole with Send, or in pieces with Begin and Write. It can also misbehave on purpose.
    class Answer {
    public:
        static constexpr long long Unknown = -1;  // sent in chunks, so the client sees no length

        HttpHeaders headers;
        virtual void Send(int status, std::string_view body = {}) = 0;
        virtual void Begin(int status, long long length = Unknown) = 0;
        virtual bool Write(std::string_view piece) = 0;  // false once the client has gone
        virtual void Stall() = 0;  // nothing more comes until the client leaves or the server stops
        virtual void Cut() = 0;    // the connection ends here

    protected:
        ~Answer() = default;
    };

    // Called on a thread per connection, several at a time. Without an answer the client gets 404.
    using Handler = std::function<void(const Request&, Answer&)>;

    explicit HttpServer(Handler handler, int port = 0);  // 0 takes any free port
    ~HttpServer();

    int Port() const;
    std::string Address() const;  // "http://127.0.0.1:PORT/"

private:
    struct Work;
    std::unique_ptr<Work> work_;
};
