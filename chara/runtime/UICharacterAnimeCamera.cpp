/*
 * Plays clips through a single controller state and, in the late step, copies the position and
 * lens of the helper objects to the target camera. PlayAnimation swaps the clip in the overrides
 * that OnWake has set up, then restarts the state. Stop also ends the copying.
 */
#include "chara/runtime/UICharacterAnimeCamera.h"

#include "chara/runtime/CameraLens.h"
#include "engine/draw/Camera.h"
#include "engine/motion/StateController.h"

namespace Ovra {
namespace {
constexpr const char* Only = "anim00";  // the controller's only state
}

void UICharacterAnimeCamera::OnWake() {
    anim_ = Host()->Get<StateController>();
    if (!anim_ || !anim_->Controller()) return;
    animOverCtrl_ = Overrides::Make(*anim_->Controller());
    anim_->SetController(animOverCtrl_);
    // The overrides are keyed by the name of the clip that they replace, so the first name is kept
    // for PlayAnimation and Release.
    if (!animOverCtrl_->Pairs().empty()) initialClipName_ = animOverCtrl_->Pairs()[0].own->Name();
}

void UICharacterAnimeCamera::PlayAnimation(Asset<Clip> clip, float in_speed) {
    // The length is read before the clip is moved away below.
    animationClipLength_ = clip->Length();
    if (animOverCtrl_) animOverCtrl_->Set(initialClipName_, std::move(clip));
    anim_->Bind();
    Play(in_speed);
}

void UICharacterAnimeCamera::Play(float in_speed) {
    anim_->SetEnabled(true);
    anim_->speed = in_speed;
    if (anim_->HasState(Only)) anim_->Play(Only);
    isPlaying_ = true;
}

void UICharacterAnimeCamera::Stop() {
    if (anim_) anim_->SetEnabled(false);
    isPlaying_ = false;
}

void UICharacterAnimeCamera::SetEnded() {
    Play(1);
    if (anim_->HasState(Only)) anim_->Play(Only, animationClipLength_);
}

bool UICharacterAnimeCamera::IsNowAnimationEnded() const { return anim_ && anim_->Current().Passes() >= 1; }

void UICharacterAnimeCamera::Release() {
    if (animOverCtrl_) animOverCtrl_->Set(initialClipName_, nullptr);
}

void UICharacterAnimeCamera::OnLateStep() {
    if (!isPlaying_ || !target_camera) return;
    target_camera->Place().SetLocalPosition(baseS->place.LocalPosition());
    target_camera->Place().LookAt(tgtS->place.LocalPosition());
    // Without a lens the camera keeps its field of view.
    if (const auto lens = camBase ? camBase->Get<CameraLens>() : nullptr) target_camera->fieldOfView = lens->FieldOfView();
}

}  // namespace Ovra

DESCRIBE(Ovra::UICharacterAnimeCamera, FIELDS(tgtS, baseS, tgt, camBase, target_camera))
