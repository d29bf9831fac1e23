// Actions of the story's state graph for the menu, the screens that the menu opens, and pauses.
#pragma once
#include "engine/motion/StateAction.h"

namespace Flowmark::Actions {

struct ADVMenuAction : StateAction {  // slides the menu in or out
    VARIANT_RECORD(ADVMenuAction, StateAction)
    Bound<bool> Hide = false;
    void OnEnter(StateEntry entry) override;
    void OnExit() override;
};

// Pauses the story and hides the menu and the message window, until a tap or the back key sends "play_cut".
struct ADVHideAction : StateAction {
    VARIANT_RECORD(ADVHideAction, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnStep() override;
    void OnExit() override;
};

// Pauses the story while the sound output is interrupted.
struct TimerInterruptAction : StateAction {
    VARIANT_RECORD(TimerInterruptAction, StateAction)
    void OnEnter(StateEntry entry) override;
    void OnExit() override;
};

// The back key acts like the skip button of the menu or of the tutorial. Job stories have neither button, since they can't be skipped.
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

// Asks whether to skip the story: sends "execute", or "next" to go on. After a yes, also asks whether to skip a live that follows.
struct SkipPanelAction : StateAction {
    VARIANT_RECORD(SkipPanelAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

}  // namespace Flowmark::Actions
