// Look-ups over the player's cards and costumes.
#pragma once
#include <span>

#include "net/Connection.h"
#include "net/wire/Cards.h"

namespace Ovra {

namespace CardUtility {
inline std::span<const Connection::CardStatus> GetStatusList() {
    const auto connection = Connection::Connection::Instance();
    const auto reply = connection ? connection->GetCardListFromCache() : nullptr;
    return reply ? std::span<const Connection::CardStatus>(reply->card_list) : std::span<const Connection::CardStatus>();
}
}  // namespace CardUtility

namespace CostumeUtility {
inline std::vector<Connection::CostumeStatus> GetStatusList() {  // of all idols
    std::vector<Connection::CostumeStatus> all;
    const auto connection = Connection::Connection::Instance();
    if (const auto reply = connection ? connection->GetIdolListFromCache() : nullptr)
        for (const auto& idol : reply->idol_list) all.insert(all.end(), idol.costume_list.begin(), idol.costume_list.end());
    return all;
}
}  // namespace CostumeUtility

}  // namespace Ovra
