// Actions of the story's state graph that control the message window.
#pragma once
#include "engine/motion/StateAction.h"

namespace Flowmark::Actions {

// Shows the window for the present cut, or hides it. In cinema mode, only lines without a voice, or with a face symbol, are shown.
struct CommuMessageWindowAction : StateAction {
    VARIANT_RECORD(CommuMessageWindowAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// When somebody else speaks next, the window fades out and comes back with the next speaker's name.
struct MessageWindowAction : StateAction {
    VARIANT_RECORD(MessageWindowAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// Shows the whole line at once; its voice goes on. Sends "next" if nothing was left to show.
struct DispTextAction : StateAction {
    VARIANT_RECORD(DispTextAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// Shows the sign that a tap continues the story.
struct WaitNextAction : StateAction {
    VARIANT_RECORD(WaitNextAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct ClearTextAction : StateAction {
    VARIANT_RECORD(ClearTextAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

}  // namespace Flowmark::Actions
