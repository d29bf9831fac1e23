// States of the story's flow in which its menu, or a screen of it, is open.
#pragma once
#include "engine/motion/StateAction.h"

namespace Flowmark::Actions {

struct ADVMenuAction : StateAction {  // slides the menu in or out
    VARIANT_RECORD(ADVMenuAction, StateAction)
    Bound<bool> Hide = false;
    void OnEnter(StateEntry entry) override;
    void OnExit() override;
};

// Hides all controls until a tap sends "play_cut".
struct ADVHideAction : StateAction {
    VARIANT_RECORD(ADVHideAction, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnStep() override;
    void OnExit() override;
};

// Pauses everything while the sound output is interrupted.
struct TimerInterruptAction : StateAction {
    VARIANT_RECORD(TimerInterruptAction, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;
};

// The back key acts as the menu's skip button, in the tutorial as its own one. Job stories have neither, since they can't be left.
struct ADVAndroidBackKeyAction : StateAction {
    VARIANT_RECORD(ADVAndroidBackKeyAction, StateAction)
    std::string SendEvent = "skip";
    void OnStep() override;
};

// Shows the backlog. Sends "next" when it is closed.
struct ShowBacklogAction : StateAction {
    VARIANT_RECORD(ShowBacklogAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct ADVCinemaModeChangeAction : StateAction {
    VARIANT_RECORD(ADVCinemaModeChangeAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// Asks whether to skip the story: sends "execute", or "next" to go on. Before a live it asks about that, too.
struct SkipPanelAction : StateAction {
    VARIANT_RECORD(SkipPanelAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

}  // namespace Flowmark::Actions
