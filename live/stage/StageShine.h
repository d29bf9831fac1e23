// Passes the present colours and brightness of the lamps and the screen to the stage's shaders, which light the surroundings with them.
#pragma once
#include "engine/core/SceneBehaviour.h"

class Shape;

namespace Ovra::Live {

class StageShine : public SceneBehaviour {
    COMPONENT(StageShine, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 9100;  // after all colours have been set

    float screen = 0.9f, back = 1, sides = 1, floor = 1;  // factors for the light that comes from the screen, the back, the sides and the floor

    Ref<Shape> marks;  // an invisible shape that marks the glowing parts in the stencil buffer

    void OnLateStep() override;
    void OnDestroyed() override;
};

}  // namespace Ovra::Live
