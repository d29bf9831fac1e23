/*
 * Asks the Linux kernel, over a netlink socket, which user owns a local TCP socket, and compares
 * that user with the one running this process. Both public functions first call AreOwnersKnown,
 * which tries a lookup on a socket of its own, and they accept everything if that lookup fails.
 * Otherwise Find sends one question and reads one answer; no usable answer counts as not mine.
 */
#include "engine/link/SocketUsers.h"

#include <optional>

#include <arpa/inet.h>
#include <linux/inet_diag.h>
#include <linux/netlink.h>
#include <linux/sock_diag.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/core/Log.h"
#include "engine/link/LoopbackSocket.h"

namespace {

struct Socket {
    uid_t user;
    bool isListening;
};

// Addresses and ports are copied as they are, since both sides keep them in network byte order.
// IPv4 fills only the first of the four words.
void Put(const sockaddr& end, __be32 (&address)[4], __be16& port) {
    if (end.sa_family == AF_INET6) {
        const auto& v6 = reinterpret_cast<const sockaddr_in6&>(end);
        for (int i = 0; i < 4; ++i) address[i] = v6.sin6_addr.s6_addr32[i];
        port = v6.sin6_port;
    } else {
        const auto& v4 = reinterpret_cast<const sockaddr_in&>(end);
        address[0] = v4.sin_addr.s_addr;
        port = v4.sin_port;
    }
}

// Finds the socket at the address `end`: the one that is connected to `other`, or else one that listens at `end`.
std::optional<Socket> Find(const sockaddr& end, const sockaddr* other) {
    struct {
        nlmsghdr head{sizeof(nlmsghdr) + sizeof(inet_diag_req_v2), SOCK_DIAG_BY_FAMILY, NLM_F_REQUEST, 0, 0};
        inet_diag_req_v2 wanted{};
    } question;
    question.wanted.sdiag_family = uint8_t(end.sa_family);
    question.wanted.sdiag_protocol = IPPROTO_TCP;
    question.wanted.idiag_states = ~0u;
    inet_diag_sockid& id = question.wanted.id;
    id.idiag_cookie[0] = id.idiag_cookie[1] = INET_DIAG_NOCOOKIE;
    Put(end, id.idiag_src, id.idiag_sport);
    if (other) Put(*other, id.idiag_dst, id.idiag_dport);

    const int system = socket(AF_NETLINK, SOCK_DGRAM | SOCK_CLOEXEC, NETLINK_SOCK_DIAG);
    alignas(nlmsghdr) char answer[4096];
    const bool isAsked = send(system, &question, sizeof question, 0) == sizeof question;
    const ssize_t length = isAsked ? recv(system, answer, sizeof answer, 0) : -1;
    if (system >= 0) close(system);
    const auto& head = reinterpret_cast<const nlmsghdr&>(answer);
    // An error reply has another type, and a failed call leaves -1. The cast to ssize_t matters:
    // compared with an unsigned size, -1 would pass as a huge length.
    if (length < ssize_t(NLMSG_LENGTH(sizeof(inet_diag_msg))) || head.nlmsg_type != SOCK_DIAG_BY_FAMILY) return std::nullopt;
    const auto& found = *static_cast<const inet_diag_msg*>(NLMSG_DATA(&head));
    if (!found.idiag_inode) return std::nullopt;  // it has been closed and belongs to nobody
    return Socket{found.idiag_uid, found.idiag_state == TCP_LISTEN};
}

// Some systems don't tell which user owns a socket. There all local connections are accepted, as the game must reach its own server.
bool AreOwnersKnown() {
    static const bool areKnown = [] {
        const LoopbackSocket probe(SOCK_STREAM, 0);
        // Without an open probe nothing is proved, so owners count as known and later checks stay
        // strict.
        const bool isFound = !probe.IsOpen() || Find(probe.Address(), nullptr);
        if (!isFound) Log::Warning("This system doesn't say which user opened a connection: other users of this machine can reach the game's server");
        return isFound;
    }();
    return areKnown;
}

}  // namespace

namespace SocketUsers {

bool IsClientMine(const sockaddr& client, const sockaddr& server) {
    if (!AreOwnersKnown()) return true;
    const auto found = Find(client, &server);
    // If the client's connection is gone, the lookup can fall back to a listener at the same
    // address, whose owner says nothing about the client.
    return found && !found->isListening && found->user == geteuid();
}

bool IsServerMine(const sockaddr& server) {
    if (!AreOwnersKnown()) return true;
    const auto found = Find(server, nullptr);
    return found && (found->user == geteuid() || found->user == 0);
}

}  // namespace SocketUsers
