// States of the story's flow that only the tutorial's stories reach.
#pragma once
#include "story/flow/SelectActions.h"

namespace Flowmark::Actions {

// Which type of idols the player likes: kept in the story's ticket. Sends "selected".
struct TutorialAttrSelectAction : SelectBase {
    VARIANT_RECORD(TutorialAttrSelectAction, SelectBase)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;
};

// The popup that the present row names; ends with it. An unknown one is passed over.
struct TutorialPopupAction : StateAction {
    VARIANT_RECORD(TutorialPopupAction, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;

private:
    void EndNameInput() const;
};

// Asks whether to skip; what can't be left out is still to come then. Sends "execute", or "next" to go on.
struct TutorialSkipAction : StateAction {
    VARIANT_RECORD(TutorialSkipAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

}  // namespace Flowmark::Actions
