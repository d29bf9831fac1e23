/*
 * Gathers sprites into a map by name when constructed, for lookups later.
 */
#include "live/hud/MultiSpriteMgr.h"

#include "engine/data/Resources.h"

namespace Ovra::Live {

MultiSpriteMgr::MultiSpriteMgr(std::string_view path) {
    // The path may be a picture or a folder, so both kinds of loading are tried.
    Add(Resources::GetParts<Sprite>(path));
    Add(Resources::GetAll<Sprite>(path));
}

MultiSpriteMgr::MultiSpriteMgr(Bundle& bundle) { Add(bundle.GetAll<Sprite>()); }

void MultiSpriteMgr::Add(const std::vector<Asset<Sprite>>& sprites) {
    // A later sprite replaces an earlier one of the same name.
    for (const Asset<Sprite>& sprite : sprites) sprites_[sprite->Name()] = sprite;
}

Asset<Sprite> MultiSpriteMgr::getSprite(const std::string& name) const {
    const auto found = sprites_.find(name);
    return found == sprites_.end() ? nullptr : found->second;
}

}  // namespace Ovra::Live
