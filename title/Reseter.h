// The scene "Reset": ends what outlives scenes and starts the main scene anew with the title.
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
