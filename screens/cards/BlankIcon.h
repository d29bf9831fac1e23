#pragma once
#include "assets/SpriteAssetManager.h"
#include "engine/toolkit/Image.h"

namespace Ovra {

// Shows an icon without a card or costume, and cancels a picture that is still loading for it.
inline void ShowBlank(Image& icon) {
    if (const auto attached = icon.Host()->Get<SpriteAttachKey>()) attached->awaited = nullptr;
    icon.color = {1, 1, 1, 1};
}

}  // namespace Ovra
