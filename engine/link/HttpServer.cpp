/*
 * Serves HTTP/1.1 on a loopback port, with one thread that accepts connections and one more for
 * each client. Listen puts an accepted socket into a Client, whose thread runs Connection::Serve:
 * it reads a request, calls the handler with the connection itself as the answer, and completes
 * what the handler left open before it reads the next one. The handler is shared by the client
 * threads, so it can run in several of them at once. To stop, Work shuts the sockets down, which
 * wakes the threads, and then waits for them.
 */
#include "engine/link/HttpServer.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <list>
#include <mutex>
#include <stdexcept>
#include <thread>

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "engine/link/Address.h"
#include "engine/link/LoopbackSocket.h"
#include "engine/link/SocketUsers.h"

namespace {

using Clock = std::chrono::steady_clock;

// A request that exceeds one of these two limits ends the connection without an answer.
constexpr size_t HeadLimit = 64 << 10;
constexpr size_t BodyLimit = 64 << 20;
constexpr auto SendLimit = std::chrono::seconds(30);  // time for a client to send a whole request, from its first byte on
constexpr size_t MostClients = 256;                   // further connections are refused; a screen full of new pictures opens some dozens

// Serves one client: reads its requests one after the other and writes the answers.
class Connection : public HttpServer::Answer {
public:
    Connection(int socket, int port, const HttpServer::Handler& handler) : socket_(socket), port_(":" + std::to_string(port)), handler_(handler) {}

    void Serve() {
        HttpServer::Request request;
        while (open_ && ReadRequest(request)) {
            // The connection serves many requests, so the lines of the previous answer must go.
            headers.Clear();
            state_ = State::Nothing;
            head_ = request.method == "HEAD";
            try {
                handler_(request, *this);
            } catch (const std::exception& error) {
                Log::Error(std::string("HTTP server: ") + error.what());
                // Once a status has been sent it can't be taken back. Only a broken connection
                // then tells the client that the answer is incomplete.
                if (state_ == State::Nothing) Send(500);
                else Cut();
            }
            if (state_ == State::Nothing) Send(404);
            if (head_) continue;
            // A chunk of size 0 marks the end of a chunked body. Without it the client would go on
            // waiting.
            if (state_ == State::Chunks) Put("0\r\n\r\n");
            else if (left_ > 0) Cut();  // the answer was shorter than announced
        }
    }

    void Send(int status, std::string_view body = {}) override {
        Begin(status, static_cast<long long>(body.size()));
        if (!body.empty()) Write(body);
    }

    void Begin(int status, long long length) override {
        std::string head = "HTTP/1.1 " + std::to_string(status) + " -\r\n";
        for (const auto& [name, value] : headers) head += name + ": " + value + "\r\n";
        // Answers with these statuses have no body. With a known length, nothing is left to send,
        // so Write drops what it is given.
        bool bare = status == 204 || status == 304;
        if (length != Unknown && !bare) head += "Content-Length: " + std::to_string(length) + "\r\n";
        if (length == Unknown) head += "Transfer-Encoding: chunked\r\n";
        state_ = length == Unknown ? State::Chunks : State::Length;
        left_ = bare ? 0 : length;
        Put(head + "\r\n");
    }

    // The result tells the handler whether the connection is still open, so that it can stop
    // early.
    bool Write(std::string_view piece) override {
        // An empty piece must not be sent as a chunk: its size of 0 would end the body.
        if (piece.empty() || head_) return open_;
        if (state_ == State::Chunks) {
            char size[24];
            std::snprintf(size, sizeof size, "%zx\r\n", piece.size());
            Put(size + std::string(piece) + "\r\n");
        } else {
            // Bytes beyond the announced length would be taken for the start of the next answer.
            // If 3 are left, a piece of 5 is cut to 3.
            piece = piece.substr(0, static_cast<size_t>(std::max(0LL, left_)));
            left_ -= static_cast<long long>(piece.size());
            Put(piece);
        }
        return open_;
    }

    // Keeps the client waiting without an answer, and this thread with it, until the client hangs
    // up or the server stops.
    void Stall() override {
        pollfd waiting{socket_, POLLRDHUP, 0};
        while (open_ && poll(&waiting, 1, -1) < 0 && errno == EINTR) {}
        Cut();
    }

    void Cut() override {
        // Marks the request as answered, so that Serve doesn't add a 404.
        if (state_ == State::Nothing) state_ = State::Length;
        left_ = 0;
        open_ = false;
        // This only ends the traffic. The descriptor stays valid until Work::Serve closes it.
        shutdown(socket_, SHUT_RDWR);
    }

private:
    enum class State { Nothing, Length, Chunks };

    bool ReadRequest(HttpServer::Request& request) {
        // The buffer may already hold the start of this request, if the client sent it right after
        // the previous one.
        if (buffer_.empty() && !ReadMore()) return false;  // waits for the next request without a time limit
        limit_ = Clock::now() + SendLimit;
        size_t end;
        while ((end = buffer_.find("\r\n\r\n")) == buffer_.npos)
            if (buffer_.size() > HeadLimit || !ReadMore()) return false;
        // The line break after the last header line is kept, so the loop below finds an end for
        // each line.
        std::string head = buffer_.substr(0, end + 2);
        buffer_.erase(0, end + 4);

        request = {};
        size_t line = head.find("\r\n");
        size_t first = head.find(' '), second = head.find(' ', first + 1);
        if (second == head.npos || second > line) return false;
        request.method = head.substr(0, first);
        std::string target = head.substr(first + 1, second - first - 1);
        size_t mark = target.find('?');
        // The query is split off before decoding, so a "?" written as %3F stays part of the path.
        // The query itself is passed on undecoded.
        request.path = Address::Decode(std::string_view(target).substr(0, mark));
        if (mark != target.npos) request.query = target.substr(mark + 1);
        for (size_t at = line + 2; at < head.size(); at = line + 2) {
            line = head.find("\r\n", at);
            size_t colon = head.find(':', at);
            if (colon >= line) return false;
            size_t value = std::min(line, head.find_first_not_of(" \t", colon + 1));
            request.headers.Add(head.substr(at, colon - at), head.substr(value, line - value));
        }

        // Refuses requests from web pages. Any page can make a browser send them, but the browser then adds Origin or
        // Sec-Fetch-Site, or sends another Host. For an address that the game opens in the browser, Sec-Fetch-Site is "none".
        const std::string host = Strings::Lower(request.headers.Get("Host")), site = request.headers.Get("Sec-Fetch-Site");
        if ((host != "127.0.0.1" + port_ && host != "localhost" + port_) || request.headers.Find("Origin") || (!site.empty() && site != "none")) {
            // Serve clears the headers only after a request has been read, so they may still be
            // those of the previous answer.
            headers.Clear();
            Send(403);
            return false;
        }

        size_t length = 0;
        if (const std::string* text = request.headers.Find("Content-Length")) {
            auto [stop, error] = std::from_chars(text->data(), text->data() + text->size(), length);
            if (error != std::errc() || length > BodyLimit) return false;
        } else if (request.headers.Find("Transfer-Encoding")) {
            // Only bodies with an announced length are read, not chunked ones.
            return false;
        }
        while (buffer_.size() < length)
            if (!ReadMore()) return false;
        // Whatever follows the body belongs to the next request and stays in the buffer.
        request.body = buffer_.substr(0, length);
        buffer_.erase(0, length);
        limit_ = Clock::time_point::max();
        return true;
    }

    bool ReadMore() {
        if (limit_ != Clock::time_point::max()) {
            pollfd coming{socket_, POLLIN, 0};
            // Rounded up, so that a remaining 0.4 ms counts as 1 instead of as time run out.
            const auto left = std::chrono::ceil<std::chrono::milliseconds>(limit_ - Clock::now());
            if (left.count() <= 0 || poll(&coming, 1, int(left.count())) == 0) return false;
        }
        char piece[16384];
        ssize_t count = recv(socket_, piece, sizeof piece, 0);
        // 0 means that the client has closed its side, a negative count that the connection
        // failed.
        if (count <= 0) return false;
        buffer_.append(piece, static_cast<size_t>(count));
        return true;
    }

    void Put(std::string_view data) {
        while (open_ && !data.empty()) {
            // Without MSG_NOSIGNAL, writing to a connection that the client has closed would raise
            // SIGPIPE and by default end the program. The call may also take only part of the
            // data, hence the loop.
            ssize_t count = send(socket_, data.data(), data.size(), MSG_NOSIGNAL);
            if (count <= 0) return Cut();
            data.remove_prefix(static_cast<size_t>(count));
        }
    }

    int socket_;
    const std::string port_;
    const HttpServer::Handler& handler_;
    std::string buffer_;
    Clock::time_point limit_ = Clock::time_point::max();  // when the present request must be complete
    State state_ = State::Nothing;
    // How many bytes of the announced length are still to be sent. It has no meaning for chunks.
    long long left_ = 0;
    bool head_ = false;
    bool open_ = true;
};

}  // namespace

struct HttpServer::Work {
    struct Client {
        Client(int socket, Work& work) : socket(socket), thread([this, &work] { work.Serve(*this); }) {}
        ~Client() { thread.join(); }

        const int socket;
        bool ended = false;
        std::thread thread;  // last member: it uses the others
    };

    const Handler handler;
    const LoopbackSocket socket;
    std::mutex mutex;  // guards `stopping` and `clients`
    bool stopping = false;
    // A list, because each client's thread keeps a reference to its element, which must not move
    // when others come and go.
    std::list<Client> clients;
    std::thread listener;

    Work(Handler handler, int port) : handler(std::move(handler)), socket(SOCK_STREAM, port) {
        // Checked before the thread starts: if the constructor threw with a running thread, the
        // thread's destructor would end the program.
        if (!socket.IsOpen()) throw std::runtime_error("HTTP server: port " + std::to_string(port) + " can't be used");
        listener = std::thread([this] { Listen(); });
    }

    void Serve(Client& client) {
        try {
            Connection(client.socket, socket.Port(), handler).Serve();
        } catch (const std::exception& error) {  // out of memory for the client's request
            Log::Error(std::string("HTTP server: ") + error.what());
        }
        std::lock_guard lock(mutex);
        // Closing and marking happen under one lock, so the destructor can't shut down a
        // descriptor that is already closed and perhaps in use for something else.
        close(client.socket);
        client.ended = true;
    }

    void Listen() {
        for (;;) {
            sockaddr from{};
            socklen_t size = sizeof from;
            const int accepted = accept4(socket.Handle(), &from, &size, SOCK_CLOEXEC);
            std::unique_lock lock(mutex);
            if (stopping) {
                if (accepted >= 0) close(accepted);
                return;
            }
            // Erasing a client joins its thread. That takes only a moment, since `ended` is set at
            // the very end, and can't deadlock, since the thread has released the mutex by the
            // time the mark is seen here.
            std::erase_if(clients, [](const Client& client) { return client.ended; });
            if (accepted < 0) {  // probably out of file descriptors
                // Released during the pause, so that clients can finish and give back their
                // descriptors.
                lock.unlock();
                std::this_thread::sleep_for(std::chrono::milliseconds(50));
                continue;
            }
            try {
                if (clients.size() < MostClients && SocketUsers::IsClientMine(from, socket.Address())) {
                    int on = 1;
                    // Sends small pieces at once instead of holding them back until earlier ones
                    // are confirmed.
                    setsockopt(accepted, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
                    // From here on the client's thread closes the socket. If the thread can't be
                    // started, the list stays as it was and the socket is closed below.
                    clients.emplace_back(accepted, *this);
                    continue;
                }
            } catch (const std::exception& error) {  // out of memory or threads
                Log::Error(std::string("HTTP server: ") + error.what());
            }
            close(accepted);
        }
    }

    ~Work() {
        {
            std::lock_guard lock(mutex);
            stopping = true;
            // Wakes the listener from accept4. It then finds `stopping` set and returns.
            shutdown(socket.Handle(), SHUT_RDWR);
            for (const Client& client : clients)
                if (!client.ended) shutdown(client.socket, SHUT_RDWR);
        }
        // The listener goes first, so that no client is added any more. Both steps run without the
        // lock, which the threads need in order to finish.
        listener.join();
        clients.clear();
    }
};

HttpServer::HttpServer(Handler handler, int port) : work_(std::make_unique<Work>(std::move(handler), port)) {}
// Defined here because the unique_ptr can delete Work only where its definition is known.
HttpServer::~HttpServer() = default;

int HttpServer::Port() const { return work_->socket.Port(); }
std::string HttpServer::Address() const { return "http://127.0.0.1:" + std::to_string(Port()) + "/"; }
