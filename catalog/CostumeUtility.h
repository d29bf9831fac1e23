// The costumes of the player's idols: look-ups, names and icons.
//
// Returned pointers are valid until the next refresh of the cached server reply: copy what you need longer.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Routine.h"
#include "engine/draw/Sprite.h"
#include "wire/Common.h"

class Image;

namespace Ovra::CostumeUtility {

using Connection::CostumeStatus;

std::vector<CostumeStatus> GetStatusList();  // the costumes of all idols
// The first match, or null.
const CostumeStatus* GetStatus(int iMstCostumeID);
const CostumeStatus* GetStatusFromResourceID(std::string_view iResourceID, int iMstIdolID);
// The bonus costume if the card has one and is at its top master rank. Else the card's own costume or, without one, the idol's default.
const CostumeStatus* GetCardDefaultStatus(const Connection::CardStatus& iCardStatus);
const CostumeStatus* GetSlotStatus(const Connection::CardStatus& iCardStatus);  // the costume that a unit's slot gets with this card

std::string GetText_(std::string_view iKey);
std::string GetName(int iId);
std::string GetDesc(int iId);

// ---- icons: sizes "m", "l" and, for CostumeDetailContent, "ll"; CardIcons.h puts them on objects ----

Routine LoadCostumeIconSprite(std::vector<int> iList, std::string iSize);
void AttachCostumeIconSprite(std::string_view iResourceId, Image* iTarget, std::string_view iSize);
Asset<Sprite> GetSpriteFromCache(std::string_view iResourceId, std::string_view iSize);
void RemoveCostumeSpriteFromCache(std::string_view iResourceId, std::string_view iSize);

}  // namespace Ovra::CostumeUtility
