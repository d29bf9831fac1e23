// The least of what the screen frame calls, until the bundle system itself is there.
#include "assets/AssetBundleManager.h"
#include "assets/SpriteAssetManager.h"
#include "assets/SpritePack.h"
#include "engine/core/Format.h"

void AssetBundles::AssetBundleManager::UnloadAssetBundleTag(AssetBundleTag) {}
void Ovra::SpriteAssetManager::RemoveFromCacheAll() {}

namespace Ovra {

// The flag is ignored, because the search by name below goes through the list and needs no
// dictionary.
Asset<SpritePack> SpritePack::Load(std::string_view iName, bool) {
    auto pack = Resources::Get<SpritePack>(Format("UI/SpritePack/{0}", iName));
    return pack ? pack : MakeAsset<SpritePack>();
}

Asset<Sprite> SpritePack::Get(std::string_view iName, std::string_view iSpriteName) {
    // Load gives an empty pack for an unknown name, so the loop then has nothing to visit and the
    // result is null.
    for (const auto& sprite : Load(iName)->list_)
        if (sprite && sprite->Name() == iSpriteName) return sprite;
    return nullptr;
}

// Works without CreateDictionary; if names repeat, the first in the list wins.
Asset<Sprite> SpritePack::Get(std::string_view iSpriteName) const {
    for (const auto& sprite : list_)
        if (sprite && sprite->Name() == iSpriteName) return sprite;
    return MakeAsset<Sprite>();
}

}  // namespace Ovra

DESCRIBE(Ovra::SpritePack, FIELDS(list_))
