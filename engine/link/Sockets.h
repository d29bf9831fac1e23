// Classes that receive texts from other programs on this machine. Through them, the running game receives stories that developers send.
#pragma once
#include <optional>
#include <string>

#include "engine/link/LoopbackSocket.h"

// Receive blocks, so call it on a thread of your own. Close ends it from any thread.
class SocketReceiver {
public:
    SocketReceiver(const SocketReceiver&) = delete;
    SocketReceiver& operator=(const SocketReceiver&) = delete;
    virtual ~SocketReceiver();

    bool IsOpen() const { return socket_.IsOpen(); }  // false when the port wasn't available
    int Port() const { return socket_.Port(); }
    void Close();
    // One whole text. None after Close, after an error, or if no text begins to arrive within this time.
    virtual std::optional<std::string> Receive(int milliseconds) = 0;

protected:
    SocketReceiver(int type, int port);
    bool Wait(int socket, int milliseconds) const;  // until there is something to read

    const LoopbackSocket socket_;

private:
    const int wake_;
};

// Each datagram is a text. Port 0 takes any free port.
class UdpReceiver : public SocketReceiver {
public:
    explicit UdpReceiver(int port);
    std::optional<std::string> Receive(int milliseconds) override;
};

// Each connection brings one text, which is complete when the sender closes its side.
class TcpReceiver : public SocketReceiver {
public:
    explicit TcpReceiver(int port);
    std::optional<std::string> Receive(int milliseconds) override;
};
