/*
 * Takes a flat picture of an idol from a bundle and shows or hides it when a cut with
 * actor_job_2dstand is entered. The two steps share only LastLoadedSprite, so the extraction has
 * to come before the cut.
 */
#include "story/actors/ADVChara2dStandManager.h"

#include "engine/data/Bundle.h"
#include "engine/data/Files.h"
#include "engine/toolkit/Image.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

static const CutRow job2dstand({"actor_job_2dstand"}, AddActor<Job2DStandActor>);

Asset<Sprite> ADVChara2dStandManager::ExtractAssetbundle(Bundle* bundle) {
    // Reset first, so that a search without a result doesn't leave the previous picture to the
    // next actor.
    LastLoadedSprite = nullptr;
    for (const std::string& path : bundle ? bundle->AssetPaths() : std::vector<std::string>()) {
        if (!Files::NameOf(path).starts_with("chara2d")) continue;
        if (const auto pictures = bundle->GetParts<Sprite>(path); !pictures.empty()) return LastLoadedSprite = pictures.front();
    }
    return {};
}

void Job2DStandActor::onEnter() {
    Image& image = *ADVManager::Instance()->Find("Stand2D")->Get<Image>();
    const Asset<Sprite>& picture = ADVChara2dStandManager::LastLoadedSprite;
    // With "on" but no picture loaded, neither branch runs and the image stays as it was.
    if (enable_ != "on") image.SetEnabled(false);
    else if (picture) {
        image.sprite = picture;
        image.SetEnabled(true);
    }
}

}  // namespace Ovra
