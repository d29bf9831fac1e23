// Look-ups over what the player owns.
#pragma once
#include "net/Connection.h"
#include "net/wire/Items.h"

namespace Ovra::ItemUtility {

inline Connection::JewelStatus GetJewels() {  // none without a reply
    const auto connection = Connection::Connection::Instance();
    const auto reply = connection ? connection->GetJewelFromCache() : nullptr;
    return reply ? reply->jewel : Connection::JewelStatus();
}
inline int GetPaymentQuilvarJewelAmount() { return GetJewels().paid_jewel_amount; }
inline int GetFreeQuilvarJewelAmount() { return GetJewels().free_jewel_amount; }
inline int GetQuilvarJewelAmount() { return GetPaymentQuilvarJewelAmount() + GetFreeQuilvarJewelAmount(); }

}  // namespace Ovra::ItemUtility
