// States of the story's flow that only the tutorial's stories reach.
#pragma once
#include "story/flow/SelectActions.h"

namespace Flowmark::Actions {

// Asks for the player's favourite type of idols, and stores it in the ticket. Sends "selected".
struct TutorialAttrSelectAction : SelectBase {
    VARIANT_RECORD(TutorialAttrSelectAction, SelectBase)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;
};

// Shows the popup that the current command names, until it closes. Unknown names are ignored.
struct TutorialPopupAction : StateAction {
    VARIANT_RECORD(TutorialPopupAction, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;

private:
    void EndNameInput() const;
};

// Asks whether to skip. Required inputs are still asked for. Sends "execute", or "next" to go on.
struct TutorialSkipAction : StateAction {
    VARIANT_RECORD(TutorialSkipAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

}  // namespace Flowmark::Actions
