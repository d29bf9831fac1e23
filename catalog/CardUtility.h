// The player's cards: look-ups, levels, texts, and their pictures in the sprite cache.
//
// Returned pointers and spans are valid until the next refresh of the cached server reply: copy what you need longer.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Routine.h"
#include "engine/draw/Sprite.h"
#include "wire/Common.h"

class Image;

namespace Ovra::CardUtility {

using Connection::CardStatus;

std::span<const CardStatus> GetStatusList();
// The first match, or null.
const CardStatus* GetStatus(int iMstCardID);              // by master id
const CardStatus* GetStatusFromID(std::string_view iID);  // by the id of the player's own card
const CardStatus* GetStatusFromResourceID(std::string_view iID);

// ---- numbers ----

constexpr int ExpBase = 20, ExpBw = 10;
constexpr int GetTotalExp(int iLv) { return (ExpBase * (iLv - 1) * (iLv - 1)) >> 1; }  // the exp at which a level begins
int GetLv(int iTotalExp);
inline int GetTotalAppeal(const CardStatus& iStatus) { return iStatus.vocal + iStatus.dance + iStatus.visual; }

// ---- texts; cards of rarity N have neither skill nor centre effect: those texts are "---" ----

std::string GetName(int iMstCardId);
inline std::string GetName(const CardStatus& iStatus) { return GetName(iStatus.mst_card_id); }
std::string GetSkillName(const CardStatus& iStatus);
std::string GetSkillDescription(const CardStatus& iStatus);
std::string GetCenterEffectName(const CardStatus& iStatus);
std::string GetCenterEffectDescription(const CardStatus& iStatus);
std::string GetUnit(int iNum);  // a number of cards, as text

// ---- icons: sizes "m" and "l"; CardIcons.h puts them on objects ----

std::string GetCardIconBundleName(std::string_view iResourceId);
inline std::string GetCardIconBundleName(const CardStatus& iCard) { return GetCardIconBundleName(iCard.resource_id); }
std::string GetCardIconSpritePath(std::string_view iResourceId, bool isAwakened, std::string_view iSize);
inline std::string GetCardIconSpritePath(const CardStatus& iCard, std::string_view iSize) {
    return GetCardIconSpritePath(iCard.resource_id, iCard.is_awakened, iSize);
}
void AttachCardIconSprite(std::string_view iResourceId, bool isAwakened, Image* iTarget, std::string_view iSize);
inline void AttachCardIconSprite(const CardStatus& iCard, Image* iTarget, std::string_view iSize) {
    AttachCardIconSprite(iCard.resource_id, iCard.is_awakened, iTarget, iSize);
}

// ---- art: six parts, with or without a frame; only SSR cards have a background ----

void AttachCardSprite(std::string_view iResourceId, bool isAwakened, bool iFrame, const std::vector<Image*>& iTargets);
// Empty until the art has been loaded.
std::vector<Asset<Sprite>> GetCardSprite(std::string_view iResourceId, bool isAwakened, bool iFrame);
inline std::vector<Asset<Sprite>> GetCardSprite(const CardStatus& iCard, bool iFrame) {
    return GetCardSprite(iCard.resource_id, iCard.is_awakened, iFrame);
}
std::vector<Asset<Sprite>> GetCardBgSprite(std::string_view iResourceId, bool isAwakened);
void RemoveCardSpriteFromCache(std::string_view iResourceId, bool isAwakened);
void RemoveCardBgSpriteFromCache(std::string_view iResourceId, bool isAwakened);

// ---- loading ahead ----

Routine LoadCardIconSprite(std::vector<int> iList, std::string iSize);                    // master ids of the player's cards
Routine LoadCardIconSprite(std::vector<std::string> iResourceIdList, std::string iSize);  // the icons of the cards before their awakening
Routine LoadCardSprite(std::vector<int> iList);
Routine LoadCardSprite(std::vector<CardStatus> iList);
Routine LoadCardSprite(std::string iResourceId, bool iIsAwakened);
Routine LoadCardBgSprite(std::string iResourceId, bool isAwakened);

}  // namespace Ovra::CardUtility
