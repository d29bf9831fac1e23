/*
 * Plays one clip at a time by putting it in place of the controller's own first clip, under a
 * single fixed state. OnAnimatorAttached has to run before PlayAnimation, because it finds the
 * name of the clip to replace. The frame methods then restart the loop or, with an external time
 * set, hold the pose of that time.
 */
#include "chara/actors/CharacterActorTest.h"

#include "chara/model/IK/TurnFace.h"
#include "chara/runtime/Character.h"
#include "engine/motion/Overrides.h"

namespace Ovra {
namespace {
constexpr const char* Only = "anim00";  // the only state that this actor plays
}

void CharacterActorTest::on_create_entity() { chr_.GetDescriptor().createInitialPose = true; }

void CharacterActorTest::OnAnimatorAttached() {
    CharacterActorBase::OnAnimatorAttached();
    if (const Overrides& over = create_animator_override_controller(); !over.Pairs().empty()) initialClipName_ = over.Pairs()[0].own->Name();
}

void CharacterActorTest::execute_entity(float delta_time) {
    if (!isAnimLoop_ || !IsNowCurrentAnimationLooped()) return;
    if (resetSwayWhenLoop_) chr_.ResetSway();
    LoopCurrentAnimation();
}

void CharacterActorTest::late_execute_entity(float delta_time) {
    // Zero is a valid time and shows the clip's start; only negative values switch this off.
    if (externalTime_ < 0) return;
    anim_->Play(Only, externalTime_);
    anim_->Evaluate();
}

void CharacterActorTest::PlayAnimation(Asset<Clip> clip) {
    auto* face = chr_.GetIK_TurnFace();
    if (face) face->Detach();  // TurnFace has inserted nodes into the skeleton, but clips find bones by their paths
    currentClip_ = clip;
    override_animation(initialClipName_, clip);
    insert_event_to_clip(clip);
    anim_->Bind();
    CharacterActorBase::PlayAnimation(Only, 0);
    // Poses the bones while TurnFace is still detached, so Attach has to stay after it.
    anim_->Evaluate();
    if (face) face->Attach();
}

void CharacterActorTest::ReplayAnimation() {
    if (currentClip_) PlayAnimation(currentClip_);
}

}  // namespace Ovra
