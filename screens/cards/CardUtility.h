// Look-ups over the player's cards and costumes.
#pragma once
#include <algorithm>
#include <span>

#include "engine/core/Format.h"
#include "net/Connection.h"
#include "net/wire/Cards.h"

namespace Ovra {

namespace CardUtility {
// Returns a view into the cached reply, not a copy, so don't keep it beyond the life of that
// reply. It is empty if there is no connection or no cached list.
inline std::span<const Connection::CardStatus> GetStatusList() {
    const auto connection = Connection::Connection::Instance();
    const auto reply = connection ? connection->GetCardListFromCache() : nullptr;
    return reply ? std::span<const Connection::CardStatus>(reply->card_list) : std::span<const Connection::CardStatus>();
}
// Searches the list from the front by card_id. The pointer leads into the cached reply, so the
// limits of GetStatusList's view hold for it too.
inline const Connection::CardStatus* GetStatusFromID(std::string_view iID) {  // of one owned card; none when there is none
    const auto cards = GetStatusList();
    const auto found = std::ranges::find(cards, iID, &Connection::CardStatus::card_id);
    return found == cards.end() ? nullptr : &*found;
}
inline int GetTotalAppeal(const Connection::CardStatus& iStatus) { return iStatus.vocal + iStatus.dance + iStatus.visual; }
inline std::string GetCardIconBundleName(const Connection::CardStatus& iCard) { return Format("icon_{0}", iCard.resource_id); }
// For example, an awakened card with resource id "abc" and size "m" gives "abc_1_m"; before
// awakening it is "abc_0_m".
inline std::string GetCardIconSpritePath(const Connection::CardStatus& iCard, std::string_view iSize) {
    return Format("{0}_{1}_{2}", iCard.resource_id, int(iCard.is_awakened), iSize);
}
}  // namespace CardUtility

namespace CostumeUtility {
// Collects copies, idol by idol, so unlike the card list the result doesn't depend on the cache
// afterwards.
inline std::vector<Connection::CostumeStatus> GetStatusList() {  // of all idols
    std::vector<Connection::CostumeStatus> all;
    const auto connection = Connection::Connection::Instance();
    if (const auto reply = connection ? connection->GetIdolListFromCache() : nullptr)
        for (const auto& idol : reply->idol_list) all.insert(all.end(), idol.costume_list.begin(), idol.costume_list.end());
    return all;
}
}  // namespace CostumeUtility

}  // namespace Ovra
