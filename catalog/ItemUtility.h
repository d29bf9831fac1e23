// Look-ups over what the player owns, and the names and pictures of items.
//
// Returned pointers and spans are valid until the next refresh of the cached server replies: copy what you need longer.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "assets/SpriteAssetManager.h"
#include "wire/Common.h"

namespace Ovra {

class SpritePack;

namespace ItemUtility {

using Connection::ItemStatus;
using Connection::ItemType;

std::span<const ItemStatus> GetStatusList();
const ItemStatus* GetStatus(int iMstItemId);  // the first stack of that kind, which may be empty (amount 0); null if there is none

// ---- numbers: amounts are 0 before the server's reply has come ----

constexpr int GetPaymentVantorJewelMstId() { return 1; }
int GetPaymentQuilvarJewelAmount();
int GetFreeQuilvarJewelAmount();
inline int GetQuilvarJewelAmount() { return GetPaymentQuilvarJewelAmount() + GetFreeQuilvarJewelAmount(); }
int GetRecoverStaminaUseJewel();  // the price of full stamina, in jewels; 50 if the server names none
int GetMonnyAmount();
int GetMonnyMaxAmount();
int GetLiveTicketAmount();
int GetLiveTicketMaxAmount();
int GetGashaTicketAmount();  // counts the gasha medals: the reply lists an expiry date for each
inline int GetGashaMedalAmount() { return GetGashaTicketAmount(); }
int GetGashaTicketMaxAmount();

Connection::IdolType GetItemDay();  // the idol type whose jobs give more items today; Princess if the server names none

// ---- texts ----

std::string GetNameKey(int mst_item_id);
std::string GetName(int mst_item_id);
std::string GetName(int mst_item_id, ItemType item_type, int amount);  // "Small spark drink 3"; for money, a unit replaces the name
std::string GetName(int mst_item_id, int amount);                      // looks up the type; only for items that the player owns
std::string GetDesc(int mst_item_id);
std::string GetUnitByTypeId(ItemType typeId);            // the unit alone; empty for types without one
std::string GetUnitByTypeId(ItemType typeId, int iNum);  // the amount with its unit
std::string GetAmountStringWithUnit(int iMstId);         // the amount of the item's stack, with its unit; "0" without a stack or unit

// ---- pictures ----

void AttachIconSprite(int iItemId, Image* iTarget);
SpriteAssetManager::SharedData GetIconSpriteData(int iItemId);  // the result's sprite is set once it has loaded
bool IsExistJacketSprite(int itemId);                           // whether the sprite cache has an entry for the icon, loaded or not
Routine LoadIconSprite(std::vector<int> iList);

// The pictures of closed reward boxes, in the order of their sprite pack.
enum class DropRewardEmptyType {
    PrincessN,
    FairyN,
    AngelN,
    PrincessR,
    FairyR,
    AngelR,
    PrincessSR,
    FairySR,
    AngelSR,
    Costume,
    Item,
    Chance,
    Event,
};
// The picture of the closed box; null if there is none for this reward.
Asset<Sprite> GetSpriteEmpty(const Connection::DropRewardBoxStatus& drop, const SpritePack& dropIcon);

}  // namespace ItemUtility
}  // namespace Ovra
