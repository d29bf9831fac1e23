// Look-ups over the player.
#pragma once
#include "net/Connection.h"
#include "net/wire/Account.h"

namespace Ovra::ProfileUtility {

inline std::shared_ptr<Connection::GetSelfReply> GetSelf() {
    const auto connection = Connection::Connection::Instance();
    return connection ? connection->GetSelfFromCache() : nullptr;
}
inline std::string GetProducerName() {
    const auto self = GetSelf();
    return self ? self->name : "";
}

}  // namespace Ovra::ProfileUtility
