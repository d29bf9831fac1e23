// Actions of the story's state graph that prepare the story, step through its commands, execute some of them, and end it.
#pragma once
#include "engine/motion/StateAction.h"

namespace Flowmark::Actions {

struct ComposeScriptDataAction : StateAction {  // sends "error" if the scenario is broken
    VARIANT_RECORD(ComposeScriptDataAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct ADVUISetupAtStartAction : StateAction {  // switches the screen from loading to the story
    VARIANT_RECORD(ADVUISetupAtStartAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct ADVUIResourceDownloadAction : StateAction {  // loads the screen's pictures; sends "error" if that fails
    VARIANT_RECORD(ADVUIResourceDownloadAction, StateAction)
    void OnEnter(StateEntry entry) override { StartRoutine(Load(entry)); }

private:
    Routine Load(StateEntry entry);
};

struct CommandExecuteAction : StateAction {  // executes the current command, which sends an event
    VARIANT_RECORD(CommandExecuteAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct UpdateSequenceIDAction : StateAction {  // moves on to the next command
    VARIANT_RECORD(UpdateSequenceIDAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct ForceExitAction : StateAction {  // brings the present cut to its end at once
    VARIANT_RECORD(ForceExitAction, StateAction)
    void OnEnter(StateEntry entry) override { StartRoutine(Skip(entry)); }

private:
    Routine Skip(StateEntry entry);
};

struct JumpAction : StateAction {
    VARIANT_RECORD(JumpAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct GotoAction : StateAction {  // jumps to one of two labels at random
    VARIANT_RECORD(GotoAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct PutsAction : StateAction {
    VARIANT_RECORD(PutsAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct SetPositionAction : StateAction {
    VARIANT_RECORD(SetPositionAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct SetRotationAction : StateAction {
    VARIANT_RECORD(SetRotationAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct ClearFaceSymbolAction : StateAction {  // hides the face symbol, unless the next cut shows the same one
    VARIANT_RECORD(ClearFaceSymbolAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct SonexAction : StateAction {
    VARIANT_RECORD(SonexAction, StateAction)
    Bound<std::string> cuesheet, cuename;
    void OnEnter(StateEntry entry) override;
};

struct LumethEndAction : StateAction {  // ends the story; its handler opens what follows
    VARIANT_RECORD(LumethEndAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

}  // namespace Flowmark::Actions
