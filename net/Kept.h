// Looks up what the server's last replies tell:
//
//   if (const auto self = Connection::Kept(&Connection::Cache::getSelfReply)) name = self->name;
#pragma once
#include "net/Connection.h"

namespace Ovra::Connection {

// None before the reply has come, or before there is a connection.
template <class Reply>
std::shared_ptr<Reply> Kept(std::shared_ptr<Reply> Cache::*reply) {
    const auto connection = Connection::Instance();
    return connection ? connection->cache.*reply : nullptr;
}

}  // namespace Ovra::Connection
