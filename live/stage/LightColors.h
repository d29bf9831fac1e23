// Colours of glow sticks that the direction can name by number. The first one is the special colour (CyaGen::uoRatio).
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"

namespace Ovra::Live {

class LightColors : public SceneBehaviour {
    COMPONENT(LightColors, SceneBehaviour)
public:
    static inline Ref<LightColors> lightColors;

    std::vector<Color> idleColors;

    void OnWake() override { lightColors = this; }
};

}  // namespace Ovra::Live
