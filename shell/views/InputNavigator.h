// The Tab key selects the next control further down the screen, and after the lowest one the highest. If it is an input field, the player
// can type in it at once.
#pragma once
#include "engine/core/SceneBehaviour.h"

class InputNavigator : public SceneBehaviour {
    COMPONENT(InputNavigator, SceneBehaviour)
public:
    void OnStep() override;
};
