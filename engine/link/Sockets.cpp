/*
 * Receives whole texts over UDP or TCP on the loopback address. Receive first waits in Wait, which
 * watches both the socket and the eventfd wake_, and then reads one datagram or one connection to
 * its end.
 */
#include "engine/link/Sockets.h"

#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {
constexpr size_t LongestText = 64 << 20;
}

SocketReceiver::SocketReceiver(int type, int port) : socket_(type, port), wake_(eventfd(0, EFD_CLOEXEC)) {}
SocketReceiver::~SocketReceiver() { close(wake_); }

// Nothing reads wake_ again, so it stays readable: every later Wait fails at once, and a closed
// receiver can't be reopened.
void SocketReceiver::Close() { eventfd_write(wake_, 1); }

bool SocketReceiver::Wait(int socket, int milliseconds) const {
    pollfd waiting[] = {{wake_, POLLIN, 0}, {socket, POLLIN, 0}};
    return poll(waiting, 2, milliseconds) > 0 && !waiting[0].revents && waiting[1].revents;
}

UdpReceiver::UdpReceiver(int port) : SocketReceiver(SOCK_DGRAM, port) {
    int size = 1 << 20;
    setsockopt(socket_.Handle(), SOL_SOCKET, SO_RCVBUF, &size, sizeof size);
}

std::optional<std::string> UdpReceiver::Receive(int milliseconds) {
    if (!Wait(socket_.Handle(), milliseconds)) return std::nullopt;
    std::string text(65536, '\0');
    ssize_t count = recv(socket_.Handle(), text.data(), text.size(), 0);
    if (count < 0) return std::nullopt;
    text.resize(static_cast<size_t>(count));
    return text;
}

TcpReceiver::TcpReceiver(int port) : SocketReceiver(SOCK_STREAM, port) {}

std::optional<std::string> TcpReceiver::Receive(int milliseconds) {
    if (!Wait(socket_.Handle(), milliseconds)) return std::nullopt;
    int sender = accept4(socket_.Handle(), nullptr, nullptr, SOCK_CLOEXEC);
    if (sender < 0) return std::nullopt;
    std::string text;
    char piece[16384];
    ssize_t count = -1;
    while (text.size() <= LongestText && Wait(sender, -1) && (count = recv(sender, piece, sizeof piece, 0)) > 0)
        text.append(piece, static_cast<size_t>(count));
    close(sender);
    // Only 0 means that the sender closed its side. A stopped wait, an error or a text above
    // 67108864 bytes leaves -1 or the last positive count, and the part received is dropped.
    if (count != 0) return std::nullopt;
    return text;
}
