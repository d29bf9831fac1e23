// The costumes of the player's idols: look-ups, names and icons.
//
// Look-ups return data of the cached server reply, which is valid until the next refresh: copy what must last.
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

std::vector<CostumeStatus> GetStatusList();  // of all idols
// The first match, or null.
const CostumeStatus* GetStatus(int iMstCostumeID);
const CostumeStatus* GetStatusFromResourceID(std::string_view iResourceID, int iMstIdolID);
const CostumeStatus* GetCardDefaultStatus(const Connection::CardStatus& iCardStatus);  // the costume that a card brings
const CostumeStatus* GetSlotStatus(const Connection::CardStatus& iCardStatus);         // for a card new in a unit: the same, else the idol's own

std::string GetText_(std::string_view iKey);
std::string GetName(int iId);
std::string GetDesc(int iId);

// ---- icons: sizes "m", "l" and, for the details, "ll"; CardIcons.h puts them on objects ----

Routine LoadCostumeIconSprite(std::vector<int> iList, std::string iSize);
void AttachCostumeIconSprite(std::string_view iResourceId, Image* iTarget, std::string_view iSize);
Asset<Sprite> GetSpriteFromCache(std::string_view iResourceId, std::string_view iSize);
void RemoveCostumeSpriteFromCache(std::string_view iResourceId, std::string_view iSize);

}  // namespace Ovra::CostumeUtility
