/*
 * Collects the sprites of three atlases into one list, in which GetADVUISprite looks them up by
 * name. They come from a downloaded bundle or from the built-in resources, and both ways append to
 * the list. Init should therefore precede a new load, or older sprites of the same name stay in
 * front and win the search.
 */
#include "story/flow/ADVUIResourceManager.h"

#include "assets/AssetBundleDownloader.h"
#include "engine/data/Bundle.h"
#include "engine/data/Resources.h"

namespace Ovra {

static constexpr std::string_view atlases[] = {"adv_ui", "adv_timer", "adv_2dchr"};

void ADVUIResourceManager::Init() {
    Error.clear();
    List.clear();
}

Routine ADVUIResourceManager::Download() {
    // A bundle that is missing only sets Error, so callers have to read it after waiting.
    const Asset<Bundle> bundle = co_await AssetBundleDownloader::LoadOne(Wanted::Needed, "commu_ui.engine3d", AssetBundles::AssetBundleTag::Default);
    if (bundle) ExtractAssetbundle(bundle);
    else Error = "ab load failed.";
}

void ADVUIResourceManager::ExtractAssetbundle(Bundle* bundle) {
    for (const std::string_view atlas : atlases)
        for (Asset<Sprite>& sprite : bundle->GetParts<Sprite>(atlas)) List.push_back(std::move(sprite));
}

void ADVUIResourceManager::LoadLocal() {
    for (const std::string_view atlas : atlases)
        for (Asset<Sprite>& sprite : Resources::GetParts<Sprite>("Commu/UI/" + std::string(atlas))) List.push_back(std::move(sprite));
}

Asset<Sprite> ADVUIResourceManager::GetADVUISprite(std::string_view SpriteName) const {
    for (const Asset<Sprite>& sprite : List)
        if (sprite->Name() == SpriteName) return sprite;
    return {};
}

}  // namespace Ovra

DESCRIBE(Ovra::ADVUIResourceManager)
