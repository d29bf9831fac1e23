/*
 * Turns touches into pauses and shows the matching picture. IsHit only tests the place,
 * OnPushButton decides whether the press counts, and MainLoop holds the state from which Update
 * picks the picture. Initialize must come first, since it binds the fade and finds the image.
 */
#include "live/hud/PauseButton.h"

#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Image.h"
#include "live/core/MainLoop.h"
#include "live/hud/SpritePool.h"
#include "session/UtilTervel.h"

namespace Ovra::Live {

namespace {

constexpr float TouchedArea = 1.5f;  // times the visible size
constexpr Color Enabled{1, 1, 1, 1}, Disabled{0.5f, 0.5f, 0.5f, 1};

}  // namespace

void PauseButton::Initialize(SceneObject& button, const SpritePool& sprites, Mode mode) {
    fade_.Bind(button, "PauseButtonFadeIn", "PauseButtonFadeOut");
    image_ = button.Get<Image>();
    pause_ = sprites.Get(mode == Mode::Skip ? "SkipButton" : "PauseButton");
    // Both pictures are the same in Skip mode, so Update never changes the look.
    resume_ = mode == Mode::Skip ? pause_ : sprites.Get("ResumeButton");
    image_->sprite = pause_;
}

bool PauseButton::IsHit(Vector2 screenPoint) const {
    // A point that has no local position counts as a miss. A button 100 wide takes touches across
    // 150.
    const auto local = Canvases::ToLocal(fade_.Object(), screenPoint);
    return local && UtilTervel::GetMagnificated(fade_.Object().place.Rect()->Local(), TouchedArea).Contains(*local);
}

void PauseButton::OnPushButton() {
    if (isEnable_ && !MainLoop::instance->isForbiddenUserResume()) OnPushButtonForce();
}

void PauseButton::OnPushButtonForce() { MainLoop::instance->OnPressPauseButton(); }

void PauseButton::SetEnable(bool enable) {
    isEnable_ = enable;
    image_->tint = enable ? Enabled : Disabled;
}

void PauseButton::Update() {
    fade_.Update();
    const Asset<Sprite>& look = MainLoop::instance->state() == MainLoop::State::Pause ? resume_ : pause_;
    if (image_->sprite != look) image_->sprite = look;
}

}  // namespace Ovra::Live
