// Receivers through which other programs of this machine send texts to a developer's client.
#pragma once
#include <optional>
#include <string>

// Receive is for a thread of the caller's own; Close, from any thread, ends it.
class SocketReceiver {
public:
    SocketReceiver(const SocketReceiver&) = delete;
    SocketReceiver& operator=(const SocketReceiver&) = delete;
    virtual ~SocketReceiver();

    bool IsOpen() const { return socket_ >= 0; }  // false when the port could not be had
    int Port() const { return port_; }
    void Close();
    // One whole text, or none when the time is up or the receiver closed.
    virtual std::optional<std::string> Receive(int milliseconds) = 0;

protected:
    SocketReceiver(int type, int port);
    bool Wait(int socket, int milliseconds) const;  // until there is something to read

    int socket_ = -1;
    int port_ = 0;

private:
    int wake_ = -1;
};

// One datagram, one text. Port 0 takes any free one.
class UdpReceiver : public SocketReceiver {
public:
    explicit UdpReceiver(int port);
    std::optional<std::string> Receive(int milliseconds) override;
};

// One connection, one text, complete when the sender closes its side.
class TcpReceiver : public SocketReceiver {
public:
    explicit TcpReceiver(int port);
    std::optional<std::string> Receive(int milliseconds) override;
};
