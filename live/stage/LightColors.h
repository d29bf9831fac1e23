// The colours of glow sticks, as the direction names them by number. The first one is the special one.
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
