// Look-ups over what the player owns, and the names and pictures of items.
#pragma once
#include <string>
#include <vector>

#include "assets/SpriteAssetManager.h"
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
int GetLiveTicketAmount();
int GetLiveTicketMaxAmount();

// ---- texts ----

std::string GetName(int mst_item_id);
std::string GetUnitByTypeId(Connection::ItemType typeId);            // the word alone; empty for types without one
std::string GetUnitByTypeId(Connection::ItemType typeId, int iNum);  // with its number

// ---- pictures ----

void AttachIconSprite(int iItemId, Image* iTarget);
SpriteAssetManager::SharedData GetIconSpriteData(int iItemId);  // fills itself
Routine LoadIconSprite(std::vector<int> iList);                 // until no picture is on its way any more

}  // namespace Ovra::ItemUtility
