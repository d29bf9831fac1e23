#include "story/flow/AdvTouchPopup.h"

#include "engine/data/Resources.h"
#include "ui/core/Extensions.h"

namespace Ovra {

constexpr float FadeTime = 0.4f;

Ref<AdvTouchPopup> AdvTouchPopup::ShowPopup(HiddenCallback onHidden, DestroyCallback onDestroyed) {
    const auto blueprint = Resources::Get<SceneObject>("Popup/Adv/AdvTouchPopup");
    const auto popup = PopupManager::Instance()->ShowPopup(blueprint, std::move(onHidden), std::move(onDestroyed));
    return popup ? popup->Host()->Get<AdvTouchPopup>() : nullptr;
}

Routine AdvTouchPopup::Appear() {
    co_await PopupBase::Appear();
    Vyxo::GetGUI(this).SetAlpha(1);
    const auto window = Vyxo::GetGUI(this, "Window");
    window.AnimFade(0, 1, FadeTime);
    co_await window.WaitAnimation();
}

Routine AdvTouchPopup::Disappear() {
    const auto window = Vyxo::GetGUI(this, "Window");
    window.AnimFade(1, 0, FadeTime);
    co_await window.WaitAnimation();
    co_await PopupBase::Disappear();
}

}  // namespace Ovra

DESCRIBE(Ovra::AdvTouchPopup, HANDLERS(OnClick))
