// The Tab key leads from field to field, downwards on the screen.
#pragma once
#include "engine/core/SceneBehaviour.h"

class InputNavigator : public SceneBehaviour {
    COMPONENT(InputNavigator, SceneBehaviour)
public:
    void OnStep() override;
};
