// Lists the trials and tools for developers: ./play --View.Initialize=Trials/Tools/Tools
// Each scene that is opened from here has a small button that leads back.
#pragma once
#include "shell/views/ViewBase.h"

namespace Ovra {

class ToolTrial : public ViewBase {
    COMPONENT(ToolTrial, ViewBase)
public:
    Ref<SceneObject> row;  // copied for each button
    Ref<SceneObject> trials, tools;

    static void OpenView(const char* blueprint);

protected:
    Routine OnInitialize() override;
};

// The small button that leads back.
class ToolReturn : public SceneBehaviour {
    COMPONENT(ToolReturn, SceneBehaviour)
public:
    void OnClick();
};

}  // namespace Ovra
