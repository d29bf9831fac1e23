/*
 * Plays the first animation, waits in APPEAR_END until GoNext changes the step, then plays the
 * second to its end; without the "main" child OnRun returns at once and IsEnd stays false.
 */
#include "screens/gasha/GashaResult2TimesEffect.h"

namespace Ovra {

bool GashaResult2TimesEffect::GoNext() {
    if (enStep_ != enSTEP::APPEAR_END) return false;
    enStep_ = enSTEP::DISAPPEAR;
    return true;
}

Routine GashaResult2TimesEffect::OnRun() {
    const auto main = GetChild("main");
    if (!main) co_return;
    mAnimation[0]->mIsDisableAutoSE = true;
    enStep_ = enSTEP::APPEAR;
    main->Play("start1");
    enStep_ = enSTEP::APPEAR_END;
    co_await While([this] { return enStep_ == enSTEP::APPEAR_END; });
    main->Play("start2");
    co_await main->WaitAnimation(true);
    enStep_ = enSTEP::END;
}

}  // namespace Ovra
