/*
 * Shows a judgement by setting its sprite and starting a clip. The clip's length decides how long
 * the word stays, since Update hides the object as soon as the clip no longer plays.
 */
#include "live/hud/EvaluationDisp.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Image.h"
#include "live/hud/SpritePool.h"

namespace Ovra::Live {

void EvaluationDisp::Initialize(SceneObject& object, const SpritePool& sprites) {
    // In the order of Evaluation's values, because Set uses the value as the index.
    constexpr const char* Names[] = {"EvalMiss", "EvalSlow", "EvalFast", "EvalGood", "EvalGreat", "EvalPerfect"};
    for (size_t i = 0; i < sprites_.size(); ++i) sprites_[i] = sprites.Get(Names[i]);
    object_ = &object;
    image_ = object.Find("eval")->Get<Image>();
    animation_ = object.Get<ClipPlayer>();
    object.SetActive(false);
}

void EvaluationDisp::Set(Evaluation eva) {
    // Comes before the check of isDisp_, so it hides the word even while new ones are turned off.
    if (eva == Evaluation::BOMBED) return object_->SetActive(false);
    if (!isDisp_ || eva < Evaluation::MISS) return;
    image_->sprite = sprites_[int(eva)];
    object_->SetActive(true);
    animation_->Stop();
    animation_->Play("EvalDisp");
}

void EvaluationDisp::Update() {
    if (object_->IsActive() && !animation_->IsPlaying()) object_->SetActive(false);
}

}  // namespace Ovra::Live
