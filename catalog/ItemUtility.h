// Look-ups over what the player owns, and the names and pictures of items.
//
// Look-ups return data of the cached server replies, which is valid until the next refresh: copy what must last.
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
const ItemStatus* GetStatus(int iMstItemId);  // the first stack of that kind; none when the player has none

// ---- numbers: 0 without a reply ----

constexpr int GetPaymentVantorJewelMstId() { return 1; }
int GetPaymentQuilvarJewelAmount();
int GetFreeQuilvarJewelAmount();
inline int GetQuilvarJewelAmount() { return GetPaymentQuilvarJewelAmount() + GetFreeQuilvarJewelAmount(); }
int GetRecoverStaminaUseJewel();  // the price of full stamina
int GetMonnyAmount();
int GetMonnyMaxAmount();
int GetLiveTicketAmount();
int GetLiveTicketMaxAmount();
int GetGashaTicketAmount();  // the reply lists each ticket's expiry date
inline int GetGashaMedalAmount() { return GetGashaTicketAmount(); }
int GetGashaTicketMaxAmount();

Connection::IdolType GetItemDay();  // the idol type whose items today's jobs give; Princess if none is set

// ---- texts ----

std::string GetNameKey(int mst_item_id);
std::string GetName(int mst_item_id);
std::string GetName(int mst_item_id, ItemType item_type, int amount);  // "Small spark drink 3 pcs"; money goes without its name
std::string GetName(int mst_item_id, int amount);                      // of a kind that the player owns
std::string GetDesc(int mst_item_id);
std::string GetUnitByTypeId(ItemType typeId);            // the unit alone; empty for types without one
std::string GetUnitByTypeId(ItemType typeId, int iNum);  // with the amount
std::string GetAmountStringWithUnit(int iMstId);         // what the player has

// ---- pictures ----

void AttachIconSprite(int iItemId, Image* iTarget);
SpriteAssetManager::SharedData GetIconSpriteData(int iItemId);  // has its sprite once that is loaded
bool IsExistJacketSprite(int itemId);                           // loaded or on its way
Routine LoadIconSprite(std::vector<int> iList);

// The sprites in the pack of closed boxes.
enum class DropRewardEmptyType {
    PrincessN, FairyN, AngelN, PrincessR, FairyR, AngelR, PrincessSR, FairySR, AngelSR, Costume, Item, Chance, Event,
};
// None for rewards that don't come in boxes.
Asset<Sprite> GetSpriteEmpty(const Connection::DropRewardBoxStatus& drop, const SpritePack& dropIcon);

}  // namespace ItemUtility
}  // namespace Ovra
