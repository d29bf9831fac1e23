#pragma once
#include "assets/SpriteAssetManager.h"
#include "engine/toolkit/Image.h"

namespace Ovra {

// For an icon without a card or costume: a picture that is still on its way isn't meant for it any more.
inline void ShowBlank(Image& icon) {
    if (const auto attached = icon.Host()->Get<SpriteAttachKey>()) attached->awaited = nullptr;
    icon.color = {1, 1, 1, 1};
}

}  // namespace Ovra
