/*
 * Plays 2D effects as routines that run over several frames. A staying effect plays "start1",
 * waits in APPEAR_END until GoNext changes the step, then plays "start2" and reaches END.
 */
#include "story/flow/AdvEffects.h"

namespace Ovra {

Routine AdvStayingEffect::OnRun() {
    const auto main = GetChild("main");
    if (!main) {  // ends at once, since nothing can be shown
        enStep_ = END;
        co_return;
    }
    mAnimation.front()->mIsDisableAutoSE = sounds_ == Sounds::Off;
    enStep_ = APPEAR;
    main->Play("start1");
    // With MayBeCut, APPEAR_END follows at once, so GoNext can start "start2" while "start1" is
    // still playing.
    if (appearing_ == Appearing::Whole) co_await main->WaitAnimation();
    enStep_ = APPEAR_END;
    co_await While([this] { return enStep_ == APPEAR_END; });
    main->Play("start2");
    co_await main->WaitAnimation();
    enStep_ = END;
}

// Changing the step releases the wait in OnRun. Further calls return false, so one tap counts
// once.
bool AdvStayingEffect::GoNext() {
    if (enStep_ != APPEAR_END) return false;
    enStep_ = DISAPPEAR;
    return true;
}

Routine AdvTitleEffect::OnRun() {
    const auto main = GetChild("main");
    if (!main) co_return;
    mAnimation.front()->mIsDisableAutoSE = true;
    main->Play("start1");
    co_await main->WaitAnimation();
}

}  // namespace Ovra
