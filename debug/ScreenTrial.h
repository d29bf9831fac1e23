// Lists all screens and some popups to try out, with a made-up player: ./play --View.Initialize=Trials/Screens/Screens
// To see downloaded texts and pictures, too, open it from Trials/Tools/Tools, which logs in first.
#pragma once
#include "shell/views/ViewBase.h"

namespace Ovra {

class ScreenTrial : public ViewBase {
    COMPONENT(ScreenTrial, ViewBase)
public:
    Ref<SceneObject> row;  // copied for each button
    Ref<SceneObject> screens, popups;

protected:
    Routine OnInitialize() override;
};

}  // namespace Ovra
