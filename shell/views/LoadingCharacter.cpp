/*
 * Fills a map of sprites by name from two sheets and picks the icon from it. Initialize has to run
 * before ChangeIcon, which does nothing while the map is empty.
 */
#include "shell/views/LoadingCharacter.h"

#include "engine/core/Random.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Image.h"
#include "frame/data/LocalData.h"

namespace Ovra {

void LoadingCharacter::Initialize() {
    LoadingSpriteList.clear();
    for (const std::string_view sheet : {"Loading/loading_chara_1", "Loading/loading_chara_2"})
        for (const Asset<Sprite>& sprite : Resources::GetParts<Sprite>(sheet)) LoadingSpriteList[sprite->Name()] = sprite;
}

void LoadingCharacter::ChangeIcon(int) {
    if (LoadingSpriteList.empty()) return;
    const Asset<Sprite>* chosen = nullptr;
    const auto& names = LocalData::Instance()->GetDataList("LoadingCharacter");
    if (!names.empty()) chosen = LoadingSpriteList.Find(names[Random::Int(0, int(names.size()))]);
    // The first sprite stands in if the local data names none, or one that isn't in the map.
    IconImage->sprite = chosen ? *chosen : LoadingSpriteList.At(0).second;
}

}  // namespace Ovra

DESCRIBE(Ovra::LoadingCharacter, FIELDS(IconImage))
