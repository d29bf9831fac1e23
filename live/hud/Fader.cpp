/*
 * Moves an element's opacity evenly towards 0 or 1. speed_ holds both the direction and whether a
 * fade is running.
 */
#include "live/hud/Fader.h"

#include <algorithm>

#include "engine/core/FrameTime.h"
#include "engine/core/SceneObject.h"

namespace Ovra::Live {

void Fader::Initialize(SceneObject& object) {
    element_ = object.Get<Element>();
    alpha_ = element_->color.a;
}

void Fader::Fade(bool isOut, float sec) {
    // Fading out in 0.5 seconds gives 2 per second. Without a positive time, the opacity jumps to
    // its final value.
    speed_ = sec > 0 ? (isOut ? 1 : -1) / sec : 0;
    if (speed_ == 0) alpha_ = isOut ? 1 : 0;
    Show();
}

void Fader::Update() {
    if (speed_ == 0) return;
    alpha_ = std::clamp(alpha_ + speed_ * FrameTime::UnscaledDelta(), 0.0f, 1.0f);
    // The comparison is exact because clamp returns the limit itself.
    if (alpha_ == (speed_ > 0 ? 1 : 0)) speed_ = 0;
    Show();
}

void Fader::Show() {
    if (!element_) return;
    element_->color.a = alpha_;
    element_->Host()->SetActive(alpha_ > 0 || speed_ != 0);
}

}  // namespace Ovra::Live
