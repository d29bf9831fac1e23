#include "shell/popups/FooterPopupBase.h"

#include "shell/views/ViewManager.h"
#include "ui/core/Extensions.h"

namespace Ovra {

constexpr float FadeTime = 0.4f;

void FooterPopupBase::Initialize() {
    if (const auto view = ViewManager::Instance()->CurrentView()) JumpViewType = view->ViewType;
}

Routine FooterPopupBase::Appear() {
    co_await PopupBase::Appear();
    Vyxo::GetGUI(this).SetAlpha(1);
    const auto window = Vyxo::GetGUI(this, "Window");
    window.SetAlpha(0);
    window.AnimFade(0, 1, FadeTime);
    co_await window.WaitAnimation();
}

Routine FooterPopupBase::Disappear() {
    const auto window = Vyxo::GetGUI(this, "Window");
    window.AnimFadeTo(0, FadeTime);
    co_await window.WaitAnimation();
}

}  // namespace Ovra

DESCRIBE(Ovra::FooterPopupBase, FIELDS(JumpViewType))
