// Tells whether the program at the other end of a local connection belongs to this user. If the system doesn't say, the answer is true.
#pragma once

struct sockaddr;

namespace SocketUsers {

bool IsClientMine(const sockaddr& client, const sockaddr& server);  // whether this user runs the client of an accepted connection
bool IsServerMine(const sockaddr& server);                          // whether this user, or root, runs the program that now listens at this address

}  // namespace SocketUsers
