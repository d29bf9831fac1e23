// States of the story's flow that move the message window.
#pragma once
#include "engine/motion/StateAction.h"

namespace Flowmark::Actions {

// Shows the window for the present cut, or hides it. In cinema mode only lines without a voice are shown.
struct CommuMessageWindowAction : StateAction {
    VARIANT_RECORD(CommuMessageWindowAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// When another idol speaks next, the window slides out and comes back with her name.
struct MessageWindowAction : StateAction {
    VARIANT_RECORD(MessageWindowAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// Shows the whole line at once; its voice goes on. Sends "next" if it was complete already.
struct DispTextAction : StateAction {
    VARIANT_RECORD(DispTextAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// The sign that a tap leads on.
struct WaitNextAction : StateAction {
    VARIANT_RECORD(WaitNextAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

struct ClearTextAction : StateAction {
    VARIANT_RECORD(ClearTextAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

}  // namespace Flowmark::Actions
