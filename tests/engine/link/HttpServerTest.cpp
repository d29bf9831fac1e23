#include "engine/link/HttpServer.h"

#include <atomic>
#include <fstream>

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/core/Format.h"

namespace {

void Greet(const HttpServer::Request&, HttpServer::Answer& answer) { answer.Send(200, "hello"); }

// Returns the server's answer. Without `waits`, closes the connection right after the request.
std::string Ask(int port, const std::string& request, bool waits = true) {
    const int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    const sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    std::string answer;
    char piece[256];
    ssize_t count = connect(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address)
                        ? -1
                        : send(socket, request.data(), request.size(), MSG_NOSIGNAL);
    while (waits && count > 0 && !answer.ends_with("hello") && (count = recv(socket, piece, sizeof piece, 0)) > 0)
        answer.append(piece, size_t(count));
    close(socket);
    return answer;
}
std::string Get(int port, const std::string& headers = "", bool waits = true) {
    return Ask(port, Format("GET / HTTP/1.1\r\nHost: 127.0.0.1:{0}\r\n{1}\r\n", port, headers), waits);
}

}  // namespace

TEST(HttpServer, ServesThisUsersProgramsAlone) {
    std::atomic<int> served = 0;
    HttpServer server([&](const HttpServer::Request& request, HttpServer::Answer& answer) {
        ++served;
        Greet(request, answer);
    });
    const int port = server.Port();
    EXPECT_TRUE(Get(port).ends_with("hello"));
    EXPECT_TRUE(Ask(port, Format("GET / HTTP/1.1\r\nHost: LocalHost:{0}\r\n\r\n", port)).ends_with("hello"));
    EXPECT_TRUE(Get(port, "Sec-Fetch-Site: none\r\n").ends_with("hello"));  // the request of a browser that the game has opened

    // The server refuses requests that web pages make: by script, for a picture, or from a site whose host name resolves to this address.
    EXPECT_TRUE(Get(port, "Origin: http://evil.example\r\n").starts_with("HTTP/1.1 403"));
    EXPECT_TRUE(Get(port, "Sec-Fetch-Site: cross-site\r\n").starts_with("HTTP/1.1 403"));
    EXPECT_TRUE(Ask(port, Format("GET / HTTP/1.1\r\nHost: evil.example:{0}\r\n\r\n", port)).starts_with("HTTP/1.1 403"));

    if (geteuid() != 0) GTEST_SKIP() << "only root can ask as another user";
    const pid_t other = fork();
    if (other == 0) {
        constexpr uid_t Nobody = 65534;
        if (setuid(Nobody)) _exit(1);
        for (int i = 0; i < 100; ++i) Get(port, "", false);  // the connection may be closed before the server accepts it
        _exit(Get(port).empty() ? 0 : 2);
    }
    int status = -1;
    waitpid(other, &status, 0);
    EXPECT_EQ(status, 0);
    EXPECT_TRUE(Get(port).ends_with("hello"));
    EXPECT_EQ(served, 4);
}

#if !__has_feature(address_sanitizer) && !__has_feature(thread_sanitizer)  // the sanitizers end the program when memory runs out
// Returns 0, or the number of the step that failed.
static int ServeWithoutRoom() {
    constexpr size_t Body = 60'000'000, Rest = 40 << 20;
    const HttpServer server(Greet);
    const int port = server.Port();
    const std::string large = Format("POST / HTTP/1.1\r\nHost: 127.0.0.1:{0}\r\nContent-Length: {1}\r\n\r\n", port, Body) + std::string(Body, 'x');
    if (!Get(port).ends_with("hello")) return 1;
    size_t pages = 0;
    std::ifstream("/proc/self/statm") >> pages;
    const rlimit limit{pages * size_t(getpagesize()) + Rest, RLIM_INFINITY};
    setrlimit(RLIMIT_AS, &limit);
    if (!Ask(port, large).empty()) return 2;
    return Get(port).ends_with("hello") ? 0 : 3;
}

TEST(HttpServerDeathTest, ARequestThatDoesntFitIntoMemoryCostsOneConnection) {
    EXPECT_EXIT(_exit(ServeWithoutRoom()), testing::ExitedWithCode(0), "");
}
#endif
