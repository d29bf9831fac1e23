/*
 * Fades the child "Window" of a popup in or out; each routine ends when its animation has
 * finished.
 */
#include "frame/popups/PopupFade.h"

#include "ui/core/Extensions.h"

namespace Ovra::PopupFade {

constexpr float Time = 0.4f;

Routine In(Ref<PopupBase> popup) {
    // The fade changes only "Window", so the root's own alpha is set here.
    Vyxo::GetGUI(popup).SetAlpha(1);
    const auto window = Vyxo::GetGUI(popup, "Window");
    window.SetAlpha(0);
    window.AnimFade(0, 1, Time);
    co_await window.WaitAnimation();
}

Routine Out(Ref<PopupBase> popup) {
    const auto window = Vyxo::GetGUI(popup, "Window");
    window.AnimFadeTo(0, Time);
    co_await window.WaitAnimation();
}

}  // namespace Ovra::PopupFade
