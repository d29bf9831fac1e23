#include "ui/controls/TouchHint.h"

#include <algorithm>

#include "engine/core/FrameTime.h"
#include "ui/core/Extensions.h"

namespace Ovra {

void TouchHint::OnStep() {
    constexpr float Patience = 1.2f, FadeTime = 0.3f;
    if (IsWaiting) waited_ = std::min(waited_ + FrameTime::Delta(), Patience + FadeTime);
    else waited_ = waited_ > Patience ? waited_ - FrameTime::Delta() : 0;  // a visible hint fades out as slowly as it came
    Vyxo::GetGUI(this).SetAlpha(std::clamp((waited_ - Patience) / FadeTime, 0.0f, 1.0f));
}

}  // namespace Ovra

DESCRIBE(Ovra::TouchHint)
