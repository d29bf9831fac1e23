/*
 * Gathers helpers for icons, text and the way back to the title. Single icons are looked up by the
 * pack's name, while a list loads the pack once and asks it for each id. Both build names such as
 * "icon_12", and the numeric overload turns its number into text first.
 */
#include "frame/data/GeneralUtility.h"

#include <algorithm>

#include "assets/SpritePack.h"
#include "engine/core/Afterwards.h"
#include "engine/core/Scenes.h"
#include "engine/core/Utf8.h"
#include "engine/toolkit/Keys.h"
#include "engine/toolkit/Text.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "ui/core/VyxoGUI.h"

namespace Ovra::GeneralUtility {
namespace {

constexpr std::string_view IconPack = "DefaultIconSpritePack";

}  // namespace

void EndLogin() {
    // Left to Afterwards, as listeners may free data that a running routine still uses.
    Afterwards([] { onReturnTitle(); });
}

void JumpTitle() {
    EndLogin();
    Scenes::Load("Reset");
}

Asset<Sprite> GetDefaultIconSprite(std::string_view iResourceId) { return SpritePack::Get(IconPack, Format("icon_{0}", iResourceId)); }
Asset<Sprite> GetDefaultIconSprite(int iCharacterId) { return GetDefaultIconSprite(std::to_string(iCharacterId)); }

std::vector<Asset<Sprite>> GetDefaultIconSpriteList(std::span<const std::string> iResourceIds) {
    const auto pack = GetDefaultIconSpritePacke();
    std::vector<Asset<Sprite>> icons;
    for (const std::string& id : iResourceIds) icons.push_back(pack->Get(Format("icon_{0}", id)));
    return icons;
}

Asset<SpritePack> GetDefaultIconSpritePacke() { return SpritePack::Load(IconPack, true); }

std::string GetCharacterResourceID(int iCharacterMstID) {
    return LocalData::Instance()->GetString(Format("character_resource_id_{0}", iCharacterMstID)).value_or("");
}

// Searches by halves for the longest beginning that fits inside the common_string_size_over text.
// This relies on the width growing with the length.
void SetTextRestrictByWidth(const Vyxo::VyxoGUI& iGui, std::string_view iText) {
    const auto fits = [&] { return iGui.GetWidth() >= iGui.Text->PreferredWidth(); };
    iGui.SetPlainText(iText);
    if (fits()) return;
    const auto cut = [&](size_t end) { iGui.SetPlainText(TextOf("common_string_size_over", iText.substr(0, end))); };
    std::vector<size_t> ends{0};  // 0, then the byte offset after each character
    for (size_t end = 0; end < iText.size(); ends.push_back(end)) Utf8::Next(iText, end);
    // For "abcd", if 2 characters fit and 3 don't, this points to the 3.
    const auto tooLong = std::partition_point(ends.begin() + 1, ends.end(), [&](size_t end) { return cut(end), fits(); });
    // The element before is the 2, or the leading 0 if nothing fits. The search leaves its last
    // trial in the object, so the result must be set again.
    cut(tooLong[-1]);
}

bool IsPressBackKey() { return Keys::IsDown(Key::Escape); }

}  // namespace Ovra::GeneralUtility
