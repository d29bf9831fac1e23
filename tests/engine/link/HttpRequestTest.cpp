/*
 * Sends requests to servers and bare sockets, mostly on this machine, and follows each one to its
 * end state. A test sets up a request, calls Send and then lets FramesUntil run frames until
 * IsDone, because state changes reach the caller between frames. What a server does is chosen by
 * the path or by a handler in the test. MainQueue::Pending shows whether work is still
 * outstanding.
 */
#include "engine/link/HttpRequest.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/link/HttpServer.h"
#include "tests/support/Frames.h"

using State = HttpRequest::State;

namespace {
// Paths with a name of their own end badly or with 401. Any other path gets an echo of the method,
// the body and two headers, so that a test can compare what really arrived.
void Answer(const HttpServer::Request& request, HttpServer::Answer& answer) {
    if (request.path == "/stall") return answer.Stall();
    if (request.path == "/stall-in-body") {
        // Announces 100 bytes but writes four, so the client knows that the answer is incomplete,
        // whether the server then stalls or cuts the connection.
        answer.Begin(200, 100);
        answer.Write("some");
        return answer.Stall();
    }
    if (request.path == "/cut") {
        answer.Begin(200, 100);
        answer.Write("some");
        return answer.Cut();
    }
    if (request.path == "/refuse") return answer.Send(401, "no");
    answer.headers.Add("x-Kind", "first");
    answer.headers.Add("X-KIND", "second");
    answer.Send(200, request.method + " " + request.body + " " + request.headers.Get("authorization") + "|" + request.headers.Get("X-None"));
}

// Accepts connections but never answers, so no secure connection is ever completed.
struct SilentPort {
    int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    int port;
    SilentPort() {
        // The port stays 0, so bind picks a free one, and getsockname reads it back below.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(socket, reinterpret_cast<sockaddr*>(&address), size);
        // The system completes connections to a listening socket by itself, up to the backlog, so
        // accept isn't needed.
        listen(socket, 8);
        getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
    }
    ~SilentPort() { close(socket); }
};
}  // namespace

TEST(HttpRequest, EndStates) {
    HttpServer server(Answer);
    SilentPort silent;
    std::string root = server.Address();
    // The temporary is destroyed at the end of this statement, which leaves a port where nobody
    // listens. `silent` still holds its own port, so the two can't be the same.
    int closed = SilentPort().port;
    // Status 0 stands for no response. The two limits end in different states: a stall after the
    // request has arrived runs into `limit`, while a secure connection that isn't completed runs
    // into `connectLimit`.
    struct {
        std::string url;
        double connectLimit, limit;
        State state;
        int status;
    } cases[] = {
        {root, 20, 30, State::Finished, 200},
        {root + "refuse", 20, 30, State::Finished, 401},
        {root + "cut", 20, 30, State::Error, 0},
        {"http://127.0.0.1:" + std::to_string(closed), 20, 30, State::Error, 0},
        {"http://192.0.2.1/", 20, 30, State::Error, 0},  // plain HTTP is only allowed on this machine
        {"file:///etc/hostname", 20, 30, State::Error, 0},
        {root + "stall", 20, 0.2, State::TimedOut, 0},
        {root + "stall-in-body", 20, 0.2, State::TimedOut, 0},
        {"https://127.0.0.1:" + std::to_string(silent.port), 0.2, 30, State::ConnectionTimedOut, 0},
    };
    for (auto& c : cases) {
        int calls = 0;
        auto request = HttpRequest::Post(c.url, [&](HttpRequest&) { ++calls; });
        request->SetConnectLimit(c.connectLimit);
        request->SetLimit(c.limit);
        request->Send();
        EXPECT_EQ(request->GetState(), State::Processing);
        EXPECT_TRUE(MainQueue::Pending::Any()) << "the test clock would run ahead";
        ASSERT_TRUE(FramesUntil([&] { return request->IsDone(); })) << c.url;
        EXPECT_EQ(request->GetState(), c.state) << c.url;
        EXPECT_EQ(request->Response() ? request->Response()->status : 0, c.status) << c.url;
        // The callback comes exactly once, for failures and timeouts as well as for answers.
        EXPECT_EQ(calls, 1);
        EXPECT_FALSE(MainQueue::Pending::Any());
    }
}

TEST(HttpRequest, SendsWhatWasSetAndReadsHeadersInAnyCase) {
    HttpServer server(Answer);
    auto request = HttpRequest::Post(server.Address());
    request->Headers().Add("Authorization", "Bearer old");
    request->Headers().Add("X-None", "");
    // The length is given because a plain literal would end at the zero byte.
    request->SetBody(std::string("a\0b", 3));
    // Removal has to ignore case too. Otherwise the old value would still be there and the echo
    // below would differ.
    request->Headers().Remove("authorization");
    request->Headers().Add("Authorization", "Bearer new");
    request->Send();
    ASSERT_TRUE(FramesUntil([&] { return request->IsDone(); }));
    // The 20 bytes are "POST " (5), the body (3), a space (1), "Bearer new" (10) and the bar (1).
    // Nothing follows the bar because X-None is empty.
    EXPECT_EQ(request->Response()->data, std::string("POST a\0b Bearer new|", 20));
    // The server sends this header twice in different case, and Get returns the first.
    EXPECT_EQ(request->Response()->headers.Get("X-Kind"), "first");

    // This request isn't sent: SetResponse alone gives it a response to read.
    auto other = HttpRequest::Post(server.Address());
    other->SetResponse(request->Response());
    EXPECT_EQ(other->Response()->status, 200);
}

TEST(HttpRequest, AHeaderCannotSmuggleInAnother) {
    HttpServer server(Answer);
    auto request = HttpRequest::Post(server.Address());
    // The line break would end this header and begin a second one, so the whole request has to
    // fail.
    request->Headers().Add("X-Device-Name", "phone\r\nAuthorization: x");
    request->Send();
    ASSERT_TRUE(FramesUntil([&] { return request->IsDone(); }));
    EXPECT_EQ(request->GetState(), State::Error);
}

TEST(HttpRequest, GoesOnWithoutItsWaiterAndEndsWhenAborted) {
    HttpServer server(Answer);
    bool ended = false;
    // The returned handle is gone at the end of this statement, yet the request must live on until
    // its callback has run.
    HttpRequest::Post(server.Address(), [&](HttpRequest& request) { ended = request.Response() != nullptr; })->Send();
    EXPECT_TRUE(FramesUntil([&] { return ended; }));

    auto stalled = HttpRequest::Post(server.Address() + "stall");
    stalled->Send();
    stalled->Abort();
    EXPECT_EQ(stalled->GetState(), State::Processing) << "callers see changes between frames only";
    // One run of the queue is enough to make the abort visible.
    MainQueue::Run();
    EXPECT_EQ(stalled->GetState(), State::Aborted);
}

// Plain HTTP may only reach this machine, but a local proxy could pass it on into the network.
TEST(HttpRequest, PlainHttpTakesNoProxy) {
    // Atomic because the handler runs on another thread than the test.
    std::atomic<int> passed = 0;
    HttpServer proxy([&](const HttpServer::Request&, HttpServer::Answer& answer) {
        ++passed;
        answer.Send(200);
    });
    // The 1 replaces a value that the environment may already hold.
    setenv("http_proxy", proxy.Address().c_str(), 1);
    auto request = HttpRequest::Post("http://192.0.2.1/");
    request->Send();
    ASSERT_TRUE(FramesUntil([&] { return request->IsDone(); }));
    unsetenv("http_proxy");
    EXPECT_EQ(request->GetState(), State::Error);
    EXPECT_EQ(passed, 0);
}

// A child process gives up root, listens on a port and passes its number through a pipe. The
// parent then sends a request there, which has to be refused because the listener belongs to
// another user.
TEST(HttpRequest, AnotherUserWhoTakesAServersPortIsToldNothing) {
    if (geteuid() != 0) GTEST_SKIP() << "only root can serve as another user";
    int ends[2], port = 0;
    ASSERT_EQ(pipe(ends), 0);
    const pid_t other = fork();
    if (other == 0) {
        constexpr uid_t Nobody = 65534;
        // This must come before the socket is made, so that the socket belongs to the other user.
        if (setuid(Nobody)) _exit(1);
        const SilentPort taken;
        // The number is written after the constructor has called listen, so the parent can connect
        // as soon as its read returns. pause keeps the port taken until the parent kills this
        // process.
        if (write(ends[1], &taken.port, sizeof taken.port) > 0) pause();
        // _exit skips the exit handlers and the output buffers that fork copied from the parent.
        _exit(0);
    }
    ASSERT_EQ(read(ends[0], &port, sizeof port), ssize_t(sizeof port));
    const auto request = HttpRequest::Post("http://127.0.0.1:" + std::to_string(port) + "/");
    request->SetLimit(1);
    request->Send();
    EXPECT_TRUE(FramesUntil([&] { return request->IsDone(); }));
    EXPECT_EQ(request->GetState(), State::Error);  // refused: a request that had been sent would have timed out
    kill(other, SIGKILL);
    // Collects the killed child, which would otherwise remain as a zombie.
    waitpid(other, nullptr, 0);
    for (const int end : ends) close(end);
}

// If a server handles a request but ends the connection without an answer, the request must not be sent again.
TEST(HttpRequest, IsNeverSentTwice) {
    std::atomic<int> orders = 0;
    HttpServer server([&](const HttpServer::Request& request, HttpServer::Answer& answer) {
        if (request.path != "/order") return answer.Send(200);
        ++orders;
        answer.Cut();
    });
    // A client may be tempted to repeat a request when a connection that it uses again breaks.
    // That would raise `orders` to 2.
    for (const char* path : {"", "order"}) {  // the second request uses the connection of the first
        auto request = HttpRequest::Post(server.Address() + path);
        request->SetBody("one of them");
        request->Send();
        ASSERT_TRUE(FramesUntil([&] { return request->IsDone(); }));
        // For the empty path, *path is the terminating zero and so counts as false.
        EXPECT_EQ(request->GetState(), *path ? State::Error : State::Finished);
    }
    EXPECT_EQ(orders, 1);
}
