// Whose programs meet on this machine's own addresses: every user reaches them, and can take any free port there.
#pragma once

struct sockaddr;

namespace SocketUsers {

bool IsClientMine(const sockaddr& client, const sockaddr& server);  // of a connection that has come in
bool IsServerMine(const sockaddr& server);  // that a connection would find there now; the system's own is as good

}  // namespace SocketUsers
