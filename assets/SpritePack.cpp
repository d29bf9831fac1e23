/*
 * Looks up packs among the resources and serves their sprites by position or by name. The static
 * methods search a pack's list directly, while the members that take a name use the dictionary,
 * which is empty until CreateDictionary has run. Each Paste ends in Show, where a null sprite
 * means a missing one.
 */
#include "assets/SpritePack.h"

#include <algorithm>

#include "engine/data/Resources.h"
#include "engine/toolkit/Image.h"

namespace Ovra {
namespace {

Asset<SpritePack> Find(std::string_view name) { return Resources::Get<SpritePack>("UI/SpritePack/" + std::string(name)); }

void Show(Image* image, const Asset<Sprite>& sprite) {
    if (!image) return;
    // A missing sprite only hides the image, which keeps its previous sprite.
    image->color = {1, 1, 1, sprite ? 1.0f : 0.0f};
    if (sprite) image->sprite = sprite;
}

}  // namespace

Asset<SpritePack> SpritePack::Load(std::string_view iName, bool iCreateDictionary) {
    Asset<SpritePack> pack = Find(iName);
    if (!pack) return MakeAsset<SpritePack>();
    if (iCreateDictionary) pack->CreateDictionary();
    return pack;
}

Asset<Sprite> SpritePack::Get(std::string_view iName, std::string_view iSpriteName) {
    const Asset<SpritePack> pack = Find(iName);
    if (!pack) return nullptr;
    const auto found = std::ranges::find_if(pack->list_, [&](const Asset<Sprite>& sprite) { return sprite && sprite->Name() == iSpriteName; });
    return found == pack->list_.end() ? nullptr : *found;
}

void SpritePack::Paste(std::string_view iName, std::string_view iSpriteName, Image* iTarget) { Show(iTarget, Get(iName, iSpriteName)); }

// The cast turns -1 into a huge number, so one comparison rejects both ends.
Asset<Sprite> SpritePack::Get(int iIndex) const { return size_t(iIndex) < list_.size() ? list_[size_t(iIndex)] : MakeAsset<Sprite>(); }

Asset<Sprite> SpritePack::Get(std::string_view iSpriteName) const {
    const auto found = name2Sprite_.find(std::string(iSpriteName));
    return found == name2Sprite_.end() ? MakeAsset<Sprite>() : found->second;
}

// Doesn't use Get, whose empty sprite isn't null and would leave the image opaque.
void SpritePack::Paste(int iIndex, Image* iTarget) const { Show(iTarget, size_t(iIndex) < list_.size() ? list_[size_t(iIndex)] : nullptr); }

void SpritePack::Paste(std::string_view iSpriteName, Image* iTarget) const {
    const auto found = name2Sprite_.find(std::string(iSpriteName));
    Show(iTarget, found == name2Sprite_.end() ? nullptr : found->second);
}

void SpritePack::CreateDictionary() {
    // SetList doesn't update the dictionary, so call this again after it.
    name2Sprite_.clear();
    for (const Asset<Sprite>& sprite : list_)
        if (sprite) name2Sprite_.emplace(sprite->Name(), sprite);
}

}  // namespace Ovra

DESCRIBE(Ovra::SpritePack, FIELDS(list_))
