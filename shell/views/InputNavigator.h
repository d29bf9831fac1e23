// The Tab key selects the next control further down the screen.
#pragma once
#include "engine/core/SceneBehaviour.h"

class InputNavigator : public SceneBehaviour {
    COMPONENT(InputNavigator, SceneBehaviour)
public:
    void OnStep() override;
};
