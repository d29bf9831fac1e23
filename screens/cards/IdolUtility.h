// Look-ups over the player's idols.
#pragma once
#include <algorithm>

#include "net/Connection.h"
#include "net/wire/Cards.h"

namespace Ovra::IdolUtility {

// None when the player's list lacks it.
inline const Connection::IdolStatus* GetStatus(int iMstId) {
    const auto connection = Connection::Connection::Instance();
    const auto reply = connection ? connection->GetIdolListFromCache() : nullptr;
    if (!reply) return nullptr;
    const auto found = std::ranges::find(reply->idol_list, iMstId, &Connection::IdolStatus::mst_idol_id);
    return found == reply->idol_list.end() ? nullptr : &*found;
}

}  // namespace Ovra::IdolUtility
