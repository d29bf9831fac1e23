// Tells the stage's shaders how bright its lamps and its screen are now, in colours: what stands around answers to their light.
#pragma once
#include "engine/core/SceneBehaviour.h"

class Shape;

namespace Ovra::Live {

class StageShine : public SceneBehaviour {
    COMPONENT(StageShine, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 9100;  // when all colours are set

    float screen = 0.9f, back = 1, sides = 1, floor = 1;  // how much each brings

    Ref<Shape> marks;  // of what the cameras' glow is for

    void OnLateStep() override;
    void OnDestroyed() override;
};

}  // namespace Ovra::Live
