// A socket at the loopback address: only programs on this machine can reach it.
#pragma once
#include <netinet/in.h>

class LoopbackSocket {
public:
    LoopbackSocket(int type, int port);  // SOCK_DGRAM, or SOCK_STREAM, which listens for connections. Port 0 takes any free port
    ~LoopbackSocket();
    LoopbackSocket(const LoopbackSocket&) = delete;
    LoopbackSocket& operator=(const LoopbackSocket&) = delete;

    bool IsOpen() const { return handle_ >= 0; }  // false if the port can't be used
    int Handle() const { return handle_; }
    const sockaddr& Address() const { return reinterpret_cast<const sockaddr&>(address_); }
    int Port() const { return ntohs(address_.sin_port); }

private:
    int handle_;
    sockaddr_in address_{};
};
