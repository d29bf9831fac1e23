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

CharacterActorTest* CharacterMotionPlayer::Actor() const { return chr ? chr->GetActor<CharacterActorTest>() : nullptr; }

void CharacterMotionPlayer::StartBake() {
    CharacterActorTest* actor = Actor();
    if (!actor || !actor->GetAnimation()) return;
    StopPlay();
    actor->ReplayAnimation();
    IK::TurnFace* face = chr->GetIK_TurnFace();
    if (face) face->Detach();
    play_count = 0;
    if (!motion.Create(*chr->GetModel00Node()->Parent(), true)) {
        if (face) face->Attach();
        return;
    }
    if (const Clip* clip = actor->GetCurrentAnimation()) motion.name = clip->Name();
    step.set_next(STEP::BakeMotion);
}

void CharacterMotionPlayer::Play() {
    if (!Actor()) return;
    const std::optional<std::string> text = Files::Read(MotionFile);
    if (!text) throw std::runtime_error(std::string("can't read ") + MotionFile);
    StopBake();
    IK::TurnFace* face = chr->GetIK_TurnFace();
    if (face) face->Detach();
    const bool isRead = motion.DeSerializeMotion(*text, *chr->GetModel00Node()->Parent());
    if (face) face->Attach();
    if (!isRead) return;
    play_count = 0;
    CharacterSkeleton::SetAssistBoneEnable(*chr->Host(), false);
    SetAnimatorsEnabled(false);
    step.set_next(STEP::PlayBakedMotion);
}

void CharacterMotionPlayer::StopPlay() {
    if (!IsPlaying()) return;
    CharacterSkeleton::SetAssistBoneEnable(*chr->Host(), true);
    SetAnimatorsEnabled(true);
    step.set_next(STEP::Idle);
}

void CharacterMotionPlayer::StopBake() {
    if (!IsBaking()) return;
    CharacterActorTest* actor = Actor();
    actor->DisableExternalAnimationTime();
    if (IK::TurnFace* face = chr->GetIK_TurnFace()) face->Attach();
    actor->ReplayAnimation();
    step.set_next(STEP::Idle);
}

void CharacterMotionPlayer::SetAnimatorsEnabled(bool is_enable) {
    for (StateController* animator : chr->Host()->GetAllBelow<StateController>()) animator->SetEnabled(is_enable);
}

void CharacterMotionPlayer::Execute(float delta_time) {
    CharacterActorTest* actor = Actor();
    if (step.do_transition() == STEP::BakeMotion && actor->GetAnimation()->Length() <= float(play_count) / FramesPerSecond) StopBake();
    while (step.is_has_next()) step.do_initialize();
    if (step.do_execution(delta_time) == STEP::BakeMotion) actor->SetExternalAnimationTime(float(play_count++) / FramesPerSecond);
}

void CharacterMotionPlayer::LateExecute(float) {
    if (IsBaking()) motion.Capture();
    if (!IsPlaying() || motion.poses.empty()) return;
    motion.Apply(play_count);
    play_count = (play_count + 1) % int(motion.poses.size());
}

}  // namespace Ovra::CharaInternal
