// The Tab key selects the next control further down the screen. If it is an input field, the player can type in it at once.
#pragma once
#include "engine/core/SceneBehaviour.h"

class InputNavigator : public SceneBehaviour {
    COMPONENT(InputNavigator, SceneBehaviour)
public:
    void OnStep() override;
};
