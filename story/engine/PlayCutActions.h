// Actions of the story's state graph that play cuts, frame by frame.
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
    bool Begin();  // false if the command names no cut: this action then finishes
    virtual void OnTimeOver() = 0;
};

// Plays the current command's cut from its present frame. At the end sends "auto" if the story goes on without a tap, else "FINISHED".
struct PlayCutAction : PlayCutBase {
    VARIANT_RECORD(PlayCutAction, PlayCutBase)
    void OnEnter(StateEntry entry) override;

protected:
    void OnTimeOver() override;
};

// Continues a cut after a tap has completed its line. The next tap continues the story; in cinema mode, the cut's end sends "next".
struct PlayCutActionAfterWordSkip : PlayCutBase {
    VARIANT_RECORD(PlayCutActionAfterWordSkip, PlayCutBase)
    void OnEnter(StateEntry entry) override;

protected:
    void OnTimeOver() override;
};

// Adds the present cut's line to the backlog.
struct ADVLoggingAction : StateAction {
    VARIANT_RECORD(ADVLoggingAction, StateAction)
    void OnEnter(StateEntry entry) override;
};

}  // namespace Flowmark::Actions
