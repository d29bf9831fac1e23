#include "engine/link/LoopbackSocket.h"

#include <arpa/inet.h>
#include <unistd.h>

LoopbackSocket::LoopbackSocket(int type, int port) : handle_(socket(AF_INET, type | SOCK_CLOEXEC, 0)) {
    constexpr int MostWaiting = 64;
    const int on = 1;
    setsockopt(handle_, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    auto& address = reinterpret_cast<sockaddr_in&>(address_);
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<uint16_t>(port));
    socklen_t size = sizeof address_;
    const bool isReady = !bind(handle_, &address_, size) && (type != SOCK_STREAM || !listen(handle_, MostWaiting)) &&
                         !getsockname(handle_, &address_, &size);
    if (isReady || handle_ < 0) return;
    close(handle_);
    handle_ = -1;
}

LoopbackSocket::~LoopbackSocket() {
    if (IsOpen()) close(handle_);
}

int LoopbackSocket::Port() const { return ntohs(reinterpret_cast<const sockaddr_in&>(address_).sin_port); }
