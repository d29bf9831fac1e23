// Never visible. Between scenes it reports finished stories to the server, runs the next step and opens the next screen.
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
