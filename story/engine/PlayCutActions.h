// States of the story's flow that play cuts, one frame a fixed step.
#pragma once
#include "engine/motion/StateAction.h"
#include "story/engine/Cut.h"

namespace Flowmark::Actions {

struct PlayCutBase : StateAction {
    VARIANT_RECORD(PlayCutBase, StateAction)
    void OnPrepare() override { AskForFixedSteps(); }
    void OnFixedStep() override;

protected:
    Ovra::Cut* cut_ = nullptr;
    int fixedUpdateCount_ = 0;
    bool Begin();  // false when the row names no cut: the action is over
    virtual void OnTimeOver() = 0;
};

// The cut of the present row, from where it stands. Sends "auto" at its end when it goes on by itself, else "FINISHED".
struct PlayCutAction : PlayCutBase {
    VARIANT_RECORD(PlayCutAction, PlayCutBase)
    void OnEnter(StateEntry entry) override;

protected:
    void OnTimeOver() override;
};

// Goes on with a cut whose line has been shown at once by a tap. The next tap leads on; only cinema mode sends "next".
struct PlayCutActionAfterWordSkip : PlayCutBase {
    VARIANT_RECORD(PlayCutActionAfterWordSkip, PlayCutBase)
    void OnEnter(StateEntry entry) override;

protected:
    void OnTimeOver() override;
};

// Notes the present cut's line for looking back.
struct ADVLoggingAction : StateAction {
    VARIANT_RECORD(ADVLoggingAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

}  // namespace Flowmark::Actions
