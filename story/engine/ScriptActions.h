// States of the story's flow that fetch its scenario.
#pragma once
#include "engine/motion/StateAction.h"

namespace Flowmark::Actions {

// Loads the ticket's scenario, for graphs that don't load everything at once. Sends "error" after a failure.
struct ScriptDataLoadAction : StateAction {
    VARIANT_RECORD(ScriptDataLoadAction, StateAction)
    void OnEnter(StateEntry entry) override;

private:
    Routine Load(StateEntry entry);
};

// Asks whether to retry (sends "retry") or to go back to the title.
struct ScriptDownloadErrorAction : StateAction {
    VARIANT_RECORD(ScriptDownloadErrorAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// For an invalid scenario: tells the player, and leads back to the title.
struct ScriptRefusedAction : StateAction {
    VARIANT_RECORD(ScriptRefusedAction, StateAction)
    void OnEnter(StateEntry) override;
};

}  // namespace Flowmark::Actions
