#include "story/flow/AdvEffects.h"

namespace Ovra {

Routine AdvStayingEffect::OnRun() {
    const auto main = GetChild("main");
    if (!main) {  // nobody shall wait for what can't be shown
        m_enStep = END;
        co_return;
    }
    mAnimation.front()->mIsDisableAutoSE = sounds_ == Sounds::Off;
    m_enStep = APPEAR;
    main->Play("start1");
    if (appearing_ == Appearing::Whole) co_await main->WaitAnimation();
    m_enStep = APPEAR_END;
    co_await While([this] { return m_enStep == APPEAR_END; });
    main->Play("start2");
    co_await main->WaitAnimation();
    m_enStep = END;
}

bool AdvStayingEffect::GoNext() {
    if (m_enStep != APPEAR_END) return false;
    m_enStep = DISAPPEAR;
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
