// Actions of the story's state graph that wait for a tap, or fade the screen.
#pragma once
#include "engine/motion/StateAction.h"

namespace Flowmark::Actions {

// Sends its event on a tap, if the present cut can be skipped. In cinema mode the story goes on by itself.
struct ADVTapAction : StateAction {
    VARIANT_RECORD(ADVTapAction, StateAction)
    std::string fsmevent = "tap";
    Bound<bool> isSound = true;
    bool isOnlyWay = false;  // nothing else continues the story: every tap counts, and in cinema mode it goes on after three seconds
    void OnEnter(StateEntry entry) override;
    void OnStep() override;

private:
    double entered_ = 0;
};

// Fades the screen. If the current command is a FadeCommand, its arguments replace the values of the fields below.
struct ADVFadeAction : StateAction {
    VARIANT_RECORD(ADVFadeAction, StateAction)
    Bound<float> time = 3;    // seconds
    Bound<bool> all = false;  // also covers the message window
    Bound<bool> fadeout = true;
    void OnEnter(StateEntry entry) override;
    void OnStep() override;

private:
    double startTime_ = 0;
};

struct ADVCommuEndFadeoutAction : StateAction {
    VARIANT_RECORD(ADVCommuEndFadeoutAction, StateAction)
    Bound<float> time = 1;
    void OnEnter(StateEntry entry) override;
    void OnStep() override;

private:
    double startTime_ = 0;
};

}  // namespace Flowmark::Actions
