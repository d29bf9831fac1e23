// Look-ups over what the player owns.
#pragma once
#include "net/Connection.h"
#include "net/wire/Items.h"

namespace Ovra::ItemUtility {

inline int GetQuilvarJewelAmount() {  // paid and free
    const auto connection = Connection::Connection::Instance();
    const auto reply = connection ? connection->GetJewelFromCache() : nullptr;
    return reply ? reply->jewel.paid_jewel_amount + reply->jewel.free_jewel_amount : 0;
}

}  // namespace Ovra::ItemUtility
