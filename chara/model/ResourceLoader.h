// Finds clips in bundles.
#pragma once
#include <string_view>

#include "engine/data/Bundle.h"
#include "engine/motion/Clip.h"

namespace Ovra::CharaInternal {

struct ResourceLoader {
    static Asset<Clip> LoadAnimationClip(const Asset<Bundle>& bundle, std::string_view name) {
        // An empty bundle handle gives an empty clip handle, so a caller can check just the
        // result.
        return bundle ? bundle->Get<Clip>(name) : Asset<Clip>();
    }
};

}  // namespace Ovra::CharaInternal
