#include "chara/actors/CharacterActorTest.h"

#include "chara/model/IK/TurnFace.h"
#include "chara/runtime/Character.h"
#include "engine/motion/Overrides.h"

namespace Ovra {
namespace {
constexpr const char* Only = "anim00";  // the one state
}

void CharacterActorTest::on_create_entity() { chr.GetDescriptor().createInitialPose = true; }

void CharacterActorTest::OnAnimatorAttached() {
    CharacterActorBase::OnAnimatorAttached();
    if (const Overrides& over = create_animator_override_controller(); !over.Pairs().empty()) initial_clip_name = over.Pairs()[0].own->Name();
}

void CharacterActorTest::execute_entity(float delta_time) {
    if (!is_anim_loop || !IsNowCurrentAnimationLooped()) return;
    if (reset_sway_when_loop) chr.ResetSway();
    LoopCurrentAnimation();
}

void CharacterActorTest::late_execute_entity(float delta_time) {
    if (external_time < 0) return;
    anim->Play(Only, external_time);
    anim->Evaluate();
}

void CharacterActorTest::PlayAnimation(Asset<Clip> clip) {
    auto* face = chr.GetIK_TurnFace();
    if (face) face->Detach();  // motions name the bones by their paths
    current_clip = clip;
    override_animation(initial_clip_name, clip);
    insert_event_to_clip(clip);
    anim->Bind();
    CharacterActorBase::PlayAnimation(Only, 0);
    anim->Evaluate();
    if (face) face->Attach();
}

void CharacterActorTest::ReplayAnimation() {
    if (current_clip) PlayAnimation(current_clip);
}

}  // namespace Ovra
