#include "frame/popups/PopupBase.h"

#include <algorithm>

#include "engine/toolkit/Touches.h"
#include "frame/data/GeneralUtility.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"

namespace Ovra {

void PopupBase::Hidden(PopupAnswer answer) {
    if (answer_) return;
    // Calls a copy, since the callback may remove the callbacks of all open popups.
    if (const HiddenCallback callback = OnHiddenCallback; callback && !callback(answer)) return;
    answer_ = answer;
    Vyxo::GetGUI(this).SetEnableCollision(false);
    Vyxo::Dialog::VyxoDialogSystem::Instance()->HiddenDialog(this);
}

static constexpr float PopupFadeTime = 0.4f;

Routine PopupBase::Appear() {
    Vyxo::GetGUI(this).SetAlpha(1);
    const auto window = Vyxo::GetGUI(this, "Window");
    window.SetAlpha(0);
    window.AnimFade(0, 1, PopupFadeTime);
    co_await window.WaitAnimation();
}

Routine PopupBase::Disappear() {
    const auto window = Vyxo::GetGUI(this, "Window");
    window.AnimFadeTo(0, PopupFadeTime);
    co_await window.WaitAnimation();
}

// Waits longer if the player tapped while the popup opened. Taps during the wait don't prolong it.
Routine PopupBase::BeSeen() { co_await RealSeconds(isTappedOn_ ? 1 : 0.2f); }

void PopupBase::OnStep() {
    if (Status == Vyxo::Dialog::DialogStatus::Appear)
        isTappedOn_ |= GeneralUtility::IsPressBackKey() || std::ranges::count(Touches::All(), TouchPhase::Began, &Touch::phase) > 0;
    VyxoDialogBase::OnStep();
}

void PopupBase::Terminate() {
    if (const DestroyCallback callback = std::exchange(OnDestroyCallback, nullptr)) callback(answer_.value_or(PopupAnswer::None));
}

DESCRIBE_ENUM(PopupAnswer, None, Cancel, Ok)

}  // namespace Ovra

DESCRIBE(Ovra::PopupBase)
