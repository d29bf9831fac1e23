// An invisible view. It reports finished stories and talks to the server, then opens what SceneTransitionManager's current step leads to.
#pragma once
#include "session/GameData.h"
#include "shell/views/ViewBase.h"

namespace Ovra::Lumeth {

class SceneTransitionView : public ViewBase {
    COMPONENT(SceneTransitionView, ViewBase)
protected:
    Routine OnInitialize() override;
    void OnJumpViewing(Ovra::ViewType to) override;

private:
    void JumpHome();
};

}  // namespace Ovra::Lumeth
