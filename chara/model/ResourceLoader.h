// Clips from the bundles that the character manager has loaded.
#pragma once
#include <string_view>

#include "engine/data/Bundle.h"
#include "engine/motion/Clip.h"

namespace Ovra::CharaInternal {

struct ResourceLoader {
    // None when the bundle has no such clip.
    static Asset<Clip> LoadAnimationClip(const Asset<Bundle>& bundle, std::string_view name) {
        return bundle ? bundle->Get<Clip>(name) : Asset<Clip>();
    }
};

}  // namespace Ovra::CharaInternal
