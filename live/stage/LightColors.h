// The colours that the direction names by number.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"

namespace Ovra::Live {

class LightColors : public SceneBehaviour {
    COMPONENT(LightColors, SceneBehaviour)
public:
    static inline Ref<LightColors> lightColors;

    std::vector<Color> idleColors;  // of glow sticks

    void OnWake() override { lightColors = this; }
};

}  // namespace Ovra::Live
