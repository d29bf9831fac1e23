#include "engine/link/LoopbackSocket.h"

#include <unistd.h>

LoopbackSocket::LoopbackSocket(int type, int port) : handle_(socket(AF_INET, type | SOCK_CLOEXEC, 0)) {
    constexpr int MostWaiting = 64;
    const int on = 1;
    setsockopt(handle_, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    address_.sin_family = AF_INET;
    address_.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address_.sin_port = htons(static_cast<uint16_t>(port));
    auto& address = reinterpret_cast<sockaddr&>(address_);
    socklen_t size = sizeof address_;
    // getsockname writes the bound address back into address_, so for port 0 Port() gives the port
    // that the system chose.
    const bool isReady =
        !bind(handle_, &address, size) && (type != SOCK_STREAM || !listen(handle_, MostWaiting)) && !getsockname(handle_, &address, &size);
    if (isReady || handle_ < 0) return;
    close(handle_);
    handle_ = -1;
}

LoopbackSocket::~LoopbackSocket() {
    if (IsOpen()) close(handle_);
}
