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
void EndLogin();   // raises onReturnTitle without opening the title
// Listeners clear the data of the ended login. No routine runs meanwhile, so they can free data that routines use.
inline Event<> onReturnTitle;

// Built-in icons of idols and staff. GetDefaultIconSprite returns null if there is none.
Asset<Sprite> GetDefaultIconSprite(std::string_view iResourceId);
Asset<Sprite> GetDefaultIconSprite(int iCharacterId);
std::vector<Asset<Sprite>> GetDefaultIconSpriteList(std::span<const std::string> iResourceIds);  // missing icons: an empty Sprite, not null
Asset<SpritePack> GetDefaultIconSpritePacke();
std::string GetCharacterResourceID(int iCharacterMstID);

// Shows plain text, cut to the object's width.
void SetTextRestrictByWidth(const Vyxo::VyxoGUI& iGui, std::string_view iText);
bool IsPressBackKey();  // in this frame

}  // namespace GeneralUtility
}  // namespace Ovra
