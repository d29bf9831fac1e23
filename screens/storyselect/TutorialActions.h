// States of the stories' state graph that only the tutorial uses.
#pragma once
#include "story/flow/SelectActions.h"

namespace Flowmark::Actions {

// Asks for the player's favourite type of idols, and stores it in CommuSettings::lumethAdvScenario. Then sends the event "selected".
struct TutorialAttrSelectAction : SelectBase {
    VARIANT_RECORD(TutorialAttrSelectAction, SelectBase)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;
};

// Shows the popup that the current command names, and ends when it closes. Unknown names are ignored.
struct TutorialPopupAction : StateAction {
    VARIANT_RECORD(TutorialPopupAction, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;

private:
    void EndNameInput() const;
};

// Asks whether to skip. Then sends the event "execute" to skip, or "next" to continue the story.
struct TutorialSkipAction : StateAction {
    VARIANT_RECORD(TutorialSkipAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

}  // namespace Flowmark::Actions
