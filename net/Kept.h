// Reads the cached replies of the server:
//
//   if (const auto self = Connection::Kept(&Connection::Cache::getSelfReply)) name = self->name;
#pragma once
#include "net/Connection.h"

namespace Ovra::Connection {

// Null before the reply has come, or without a Connection object.
template <class Reply>
std::shared_ptr<Reply> Kept(std::shared_ptr<Reply> Cache::* reply) {
    const auto connection = Connection::Instance();
    return connection ? connection->cache.*reply : nullptr;
}

}  // namespace Ovra::Connection
