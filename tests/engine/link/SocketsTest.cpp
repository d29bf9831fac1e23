/*
 * Checks that a receiver hands over one text for each datagram or for each whole TCP connection,
 * and that Close ends a wait. The senders are plain sockets on this machine.
 */
#include "engine/link/Sockets.h"

#include <thread>

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {
void Send(int type, int port, const std::string& text) {
    int sender = socket(AF_INET, type, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    connect(sender, reinterpret_cast<sockaddr*>(&address), sizeof address);
    EXPECT_EQ(send(sender, text.data(), text.size(), 0), static_cast<ssize_t>(text.size()));
    close(sender);
}
}  // namespace

TEST(Sockets, OneTextADatagramOrConnection) {
    // Port 0 lets the system choose a free port, which Port() then tells.
    UdpReceiver datagrams(0);
    Send(SOCK_DGRAM, datagrams.Port(), "first");
    Send(SOCK_DGRAM, datagrams.Port(), "second");
    EXPECT_EQ(datagrams.Receive(10000), "first");
    EXPECT_EQ(datagrams.Receive(10000), "second");
    EXPECT_EQ(datagrams.Receive(0), std::nullopt);

    TcpReceiver connections(0);
    std::string large(300000, 'x');
    // A thread of its own is needed because send may block until the receiver has read part of
    // such a large text.
    std::thread sender([&] { Send(SOCK_STREAM, connections.Port(), large); });
    EXPECT_EQ(connections.Receive(10000), large);
    sender.join();
    // `connections` still holds the port, so a second receiver can't open it.
    EXPECT_FALSE(TcpReceiver(connections.Port()).IsOpen());
}

TEST(Sockets, CloseEndsAWaitAlsoInMidConnection) {
    TcpReceiver receiver(0);
    int sender = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(receiver.Port())), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    ASSERT_EQ(connect(sender, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    // The sender stays open until the wait is over, so this text remains incomplete and must not
    // be returned. Close may come before or during the wait: the result is the same.
    ASSERT_EQ(send(sender, "half", 4, 0), 4);
    std::thread closer([&] { receiver.Close(); });
    EXPECT_EQ(receiver.Receive(-1), std::nullopt);
    closer.join();
    close(sender);
}
