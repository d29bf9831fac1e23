// Tells whether the other end of a local connection is this user's: any user can open a port, or connect to one.
#pragma once

struct sockaddr;

namespace SocketUsers {

bool IsClientMine(const sockaddr& client, const sockaddr& server);  // of a connection that has come in
bool IsServerMine(const sockaddr& server);  // that a connection would find there now; the system's own is as good

}  // namespace SocketUsers
