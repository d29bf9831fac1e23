// Passes the present colours and brightness of the lamps and the screen to the stage's shaders, so that they light the surroundings.
#pragma once
#include "engine/core/SceneBehaviour.h"

class Shape;

namespace Ovra::Live {

class StageShine : public SceneBehaviour {
    COMPONENT(StageShine, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 9100;  // when all colours are set

    float screen = 0.9f, back = 1, sides = 1, floor = 1;  // how much each brings

    Ref<Shape> marks;  // tells the cameras which parts glow

    void OnLateStep() override;
    void OnDestroyed() override;
};

}  // namespace Ovra::Live
