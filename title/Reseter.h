// The scene "Reset": resets what outlives scenes, then loads the main scene, which opens the title.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra {

class Reseter : public SceneBehaviour {
    COMPONENT(Reseter, SceneBehaviour)
public:
    void OnStart() override { StartRoutine(Reset()); }

private:
    Routine Reset();
};

}  // namespace Ovra
