#include "chara/runtime/UICharacterAnimeCamera.h"

#include "chara/runtime/CameraLens.h"
#include "engine/draw/Camera.h"
#include "engine/motion/StateController.h"

namespace Ovra {
namespace {
constexpr const char* Only = "anim00";  // the one state
}

void UICharacterAnimeCamera::OnWake() {
    anim = Host()->Get<StateController>();
    if (!anim || !anim->Controller()) return;
    anim_over_ctrl = Overrides::Make(*anim->Controller());
    anim->SetController(anim_over_ctrl);
    if (!anim_over_ctrl->Pairs().empty()) initial_clip_name = anim_over_ctrl->Pairs()[0].own->Name();
}

void UICharacterAnimeCamera::PlayAnimation(Asset<Clip> clip, float in_speed) {
    animation_clip_length = clip->Length();
    if (anim_over_ctrl) anim_over_ctrl->Set(initial_clip_name, std::move(clip));
    anim->Bind();
    Play(in_speed);
}

void UICharacterAnimeCamera::Play(float in_speed) {
    anim->SetEnabled(true);
    anim->speed = in_speed;
    if (anim->HasState(Only)) anim->Play(Only);
    is_playing = true;
}

void UICharacterAnimeCamera::Stop() {
    if (anim) anim->SetEnabled(false);
    is_playing = false;
}

void UICharacterAnimeCamera::SetEnded() {
    Play(1);
    if (anim->HasState(Only)) anim->Play(Only, animation_clip_length);
}

bool UICharacterAnimeCamera::IsNowAnimationEnded() const { return anim && anim->Current().Passes() >= 1; }

void UICharacterAnimeCamera::Release() {
    if (anim_over_ctrl) anim_over_ctrl->Set(initial_clip_name, nullptr);
}

void UICharacterAnimeCamera::OnLateStep() {
    if (!is_playing || !target_camera) return;
    target_camera->Place().SetLocalPosition(baseS->place.LocalPosition());
    target_camera->Place().LookAt(tgtS->place.LocalPosition());
    if (const auto* lens = camBase ? camBase->Get<CameraLens>() : nullptr) target_camera->fieldOfView = lens->FieldOfView();
}

}  // namespace Ovra

DESCRIBE(Ovra::UICharacterAnimeCamera, FIELDS(tgtS, baseS, tgt, camBase, target_camera))
