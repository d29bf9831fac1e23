#include "live/hud/PauseButton.h"

#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Image.h"
#include "live/core/MainLoop.h"

namespace Ovra::Live {

void PauseButton::Initialize(SceneObject& button) { object_ = &button; }

// Half as large again as it looks.
bool PauseButton::IsHit(Vector2 screenPoint) const {
    const auto local = Canvases::ToLocal(*object_, screenPoint);
    if (!object_->IsActiveInTree() || !local) return false;
    const Rect area = object_->place.Rect()->Local();
    const Vector2 away = *local - (area.Min() + area.Max()) / 2;
    return std::abs(away.x) <= area.width * 0.75f && std::abs(away.y) <= area.height * 0.75f;
}

void PauseButton::OnPushButton() {
    if (isEnable_ && !MainLoop::instance->isForbiddenUserResume()) OnPushButtonForce();
}

void PauseButton::OnPushButtonForce() { MainLoop::instance->OnPressPauseButton(); }

void PauseButton::SetEnable(bool enable) {
    isEnable_ = enable;
    object_->Get<Image>()->tint = enable ? Color{1, 1, 1, 1} : Color{0.5f, 0.5f, 0.5f, 1};
}

void PauseButton::Show(bool shown) { object_->SetActive(shown); }

}  // namespace Ovra::Live
