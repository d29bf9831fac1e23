// States of the story's flow that fetch its scenario.
#pragma once
#include "engine/motion/StateAction.h"

namespace Flowmark::Actions {

// The ticket's scenario, for a graph that doesn't fetch all at once. Sends "error" when it can't be had.
struct ScriptDataLoadAction : StateAction {
    VARIANT_RECORD(ScriptDataLoadAction, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Load(StateEntry entry);
};

// Asks whether to try again, "retry", or to go back to the title.
struct ScriptDownloadErrorAction : StateAction {
    VARIANT_RECORD(ScriptDownloadErrorAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// A scenario that makes no sense: the way back to the title.
struct ScriptRefusedAction : StateAction {
    VARIANT_RECORD(ScriptRefusedAction, StateAction)
    void OnEnter(StateEntry) override;
};

}  // namespace Flowmark::Actions
