/*
 * Drives baking and playback as steps of a small state machine. StartBake and Play prepare the
 * figure and request a step; Execute switches steps and sets the clip's time, and LateExecute then
 * captures or applies one frame. Both modes share motion_ and playCount_, which counts clip
 * samples while baking and is the frame index while playing, so starting one mode stops the other.
 */
#include "chara/model/CharacterMotionPlayer.h"

#include <stdexcept>

#include "chara/actors/CharacterActorTest.h"
#include "chara/model/CharacterSkeleton.h"
#include "chara/model/IK/TurnFace.h"
#include "chara/runtime/Character.h"
#include "engine/data/Files.h"

namespace Ovra::CharaInternal {

namespace {
constexpr float FramesPerSecond = 60;
constexpr const char* MotionFile = "motion.txt";
}  // namespace

CharacterActorTest* CharacterMotionPlayer::Actor() const { return chr_ ? chr_->GetActor<CharacterActorTest>() : nullptr; }

void CharacterMotionPlayer::StartBake() {
    CharacterActorTest* actor = Actor();
    if (!actor || !actor->GetAnimation()) return;
    StopPlay();
    actor->ReplayAnimation();
    IK::TurnFace* face = chr_->GetIK_TurnFace();
    // Stays detached for the whole bake, as the bone paths must match during Create; StopBake
    // attaches it again.
    if (face) face->Detach();
    playCount_ = 0;
    if (!motion_.Create(*chr_->GetModel00Node()->Parent(), true)) {
        if (face) face->Attach();
        return;
    }
    if (const Clip* clip = actor->GetCurrentAnimation()) motion_.name = clip->Name();
    step_.set_next(STEP::BakeMotion);
}

void CharacterMotionPlayer::Play() {
    if (!Actor()) return;
    const std::optional<std::string> text = Files::Read(MotionFile);
    if (!text) throw std::runtime_error(std::string("can't read ") + MotionFile);
    // Must come before Detach below, because StopBake attaches TurnFace. The file is read earlier
    // still, so an unreadable file throws without ending a bake.
    StopBake();
    IK::TurnFace* face = chr_->GetIK_TurnFace();
    if (face) face->Detach();
    const bool isRead = motion_.DeSerializeMotion(*text, *chr_->GetModel00Node()->Parent());
    // Can be attached again at once: the bones are now held by reference, and their paths are no
    // longer needed.
    if (face) face->Attach();
    if (!isRead) return;
    playCount_ = 0;
    // CalcBone and the animators would otherwise write to the same bones as the recorded frames.
    CharacterSkeleton::SetAssistBoneEnable(*chr_->Host(), false);
    SetAnimatorsEnabled(false);
    step_.set_next(STEP::PlayBakedMotion);
}

void CharacterMotionPlayer::StopPlay() {
    if (!IsPlaying()) return;
    CharacterSkeleton::SetAssistBoneEnable(*chr_->Host(), true);
    SetAnimatorsEnabled(true);
    step_.set_next(STEP::Idle);
}

void CharacterMotionPlayer::StopBake() {
    if (!IsBaking()) return;
    CharacterActorTest* actor = Actor();
    actor->DisableExternalAnimationTime();
    if (IK::TurnFace* face = chr_->GetIK_TurnFace()) face->Attach();
    actor->ReplayAnimation();
    step_.set_next(STEP::Idle);
}

void CharacterMotionPlayer::SetAnimatorsEnabled(bool is_enable) {
    for (StateController* animator : chr_->Host()->GetAllBelow<StateController>()) animator->SetEnabled(is_enable);
}

void CharacterMotionPlayer::Execute(float delta_time) {
    CharacterActorTest* actor = Actor();
    // Checked before the next sample is set. A clip of 0.5 s ends when playCount_ is 30, after
    // samples at 0 to 29/60 s, which gives 30 frames.
    if (step_.do_transition() == STEP::BakeMotion && actor->GetAnimation()->Length() <= float(playCount_) / FramesPerSecond) StopBake();
    while (step_.is_has_next()) step_.do_initialize();
    if (step_.do_execution(delta_time) == STEP::BakeMotion) actor->SetExternalAnimationTime(float(playCount_++) / FramesPerSecond);
}

void CharacterMotionPlayer::LateExecute(float) {
    if (IsBaking()) motion_.Capture();
    // An empty motion would make at() throw and the modulo below divide by zero.
    if (!IsPlaying() || motion_.poses.empty()) return;
    motion_.Apply(playCount_);
    // Advances one frame per call, whatever the time step, and wraps: 3 frames play as 0, 1, 2, 0.
    playCount_ = (playCount_ + 1) % int(motion_.poses.size());
}

}  // namespace Ovra::CharaInternal
