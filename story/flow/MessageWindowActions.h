// States of the story's flow that move the message window.
#pragma once
#include "engine/motion/StateAction.h"

namespace Flowmark::Actions {

// Shows the window for the present cut, or hides it. In cinema mode only lines that can't be heard are written.
struct CommuMessageWindowAction : StateAction {
    VARIANT_RECORD(CommuMessageWindowAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// When somebody else speaks next, the window dips away and comes back with her name.
struct MessageWindowAction : StateAction {
    VARIANT_RECORD(MessageWindowAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

// The whole line at once; a voice goes on. Sends "next" when it stood there already.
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
