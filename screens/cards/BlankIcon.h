#pragma once
#include "assets/SpriteAssetManager.h"
#include "engine/toolkit/Image.h"

namespace Ovra {

// Call this for an icon that shows no card or costume. If a picture is still loading for the icon, that picture won't be shown.
inline void ShowBlank(Image& icon) {
    if (const auto attached = icon.Host()->Get<SpriteAttachKey>()) attached->awaited = nullptr;
    icon.color = {1, 1, 1, 1};
}

}  // namespace Ovra
