// Everything for developers in one list: ./play --View.Initialize=Trials/Tools/Tools
// What is opened from here keeps a small button on the screen that leads back.
#pragma once
#include "shell/views/ViewBase.h"

namespace Ovra {

class ToolTrial : public ViewBase {
    COMPONENT(ToolTrial, ViewBase)
public:
    Ref<SceneObject> row;  // copied for each line
    Ref<SceneObject> trials, tools;

    static void OpenView(const char* blueprint);

protected:
    Routine OnInitialize() override;

private:
};

class ToolReturn : public SceneBehaviour {
    COMPONENT(ToolReturn, SceneBehaviour)
public:
    void OnClick();
};

}  // namespace Ovra
