// Small operations that many screens share, and the way back to the title.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/core/Event.h"

class Sprite;

namespace Vyxo {
class VyxoGUI;
}

namespace Ovra {

class SpritePack;

namespace GeneralUtility {

void JumpTitle();  // ends all screens; the title starts anew
void EndLogin();   // without the title
// Here other folders drop what they keep for one login, also what routines use: none runs meanwhile.
inline Event<> onReturnTitle;

// Icons of idols that need no download; none when missing.
Asset<Sprite> GetDefaultIconSprite(std::string_view iResourceId);
Asset<Sprite> GetDefaultIconSprite(int iCharacterId);
std::vector<Asset<Sprite>> GetDefaultIconSpriteList(std::span<const std::string> iResourceIds);  // an empty sprite for each missing one
Asset<SpritePack> GetDefaultIconSpritePacke();
std::string GetCharacterResourceID(int iCharacterMstID);

void SetTextRestrictByWidth(const Vyxo::VyxoGUI& iGui, std::string_view iText);  // by a player; cut until it fits
bool IsPressBackKey();  // in this frame

}  // namespace GeneralUtility
}  // namespace Ovra
