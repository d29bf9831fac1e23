/*
 * Picks the two sprites of a story background out of a bundle and keeps them in a static list,
 * where they are found again by name. Extract adds to that list; Clear empties it and sets both
 * scales back to 1.
 */
#include "story/actors/ADV2DBGManager.h"

#include <algorithm>

#include "engine/core/Pattern.h"

namespace Ovra {

void ADV2DBGManager::Clear() {
    List.clear();
    Scale = PanoramaScale = {1, 1};
}

// The pointer leads into List, so a later Extract or Clear can make it invalid.
const ADV2DBG* ADV2DBGManager::Find(std::string_view name) {
    const auto found = std::ranges::find(List, name, &ADV2DBG::Name);
    return found == List.end() ? nullptr : &*found;
}

void Commu2DBGLoader::Extract(Bundle* bundle, const std::string& bgid) {
    // The last digit tells the halves apart: bg2d_a0012_0 becomes Main and bg2d_a0012_1 becomes
    // Sub.
    static const Pattern main("bg2d_(?:a|g|t)\\d{4}_0"), sub("bg2d_(?:a|g|t)\\d{4}_1");
    if (!bundle) return void(Error = "ab is null");
    if (bgid.empty()) return void(Error = "bgid not set");
    ADV2DBG background{.Name = bgid};
    for (const std::string& path : bundle->AssetPaths())
        for (const Asset<Sprite>& picture : bundle->GetParts<Sprite>(path)) {
            if (main.Find(picture->Name())) background.Main = picture;
            if (sub.Find(picture->Name())) background.Sub = picture;
        }
    // An incomplete pair isn't listed, so Find returns null for it unless the name was added
    // before.
    if (!background.Main) Error = "not found bg2d 0. FileName:" + bgid;
    else if (!background.Sub) Error = "not found bg2d 1. FileName:" + bgid;
    else ADV2DBGManager::List.push_back(std::move(background));
}

}  // namespace Ovra

DESCRIBE(Ovra::Commu2DBGLoader)
