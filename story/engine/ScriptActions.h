// Actions of the story's state graph that load the scenario, and that tell the player when a story can't be loaded.
#pragma once
#include "engine/motion/StateAction.h"

namespace Flowmark::Actions {

// Loads only the scenario and texts of the current story, unlike ADVAssetDownloadAction. Sends "error" after a failure.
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
