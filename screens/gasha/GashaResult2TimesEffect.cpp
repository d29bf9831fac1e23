#include "screens/gasha/GashaResult2TimesEffect.h"

namespace Ovra {

bool GashaResult2TimesEffect::GoNext() {
    if (m_enStep != enSTEP::APPEAR_END) return false;
    m_enStep = enSTEP::DISAPPEAR;
    return true;
}

Routine GashaResult2TimesEffect::OnRun() {
    const auto main = GetChild("main");
    if (!main) co_return;
    mAnimation[0]->mIsDisableAutoSE = true;
    m_enStep = enSTEP::APPEAR;
    main->Play("start1");
    m_enStep = enSTEP::APPEAR_END;
    co_await While([this] { return m_enStep == enSTEP::APPEAR_END; });
    main->Play("start2");
    co_await main->WaitAnimation(true);
    m_enStep = enSTEP::END;
}

}  // namespace Ovra
