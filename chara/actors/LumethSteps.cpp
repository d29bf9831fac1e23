#include "chara/actors/LumethSteps.h"

#include <algorithm>

#include "chara/runtime/Character.h"
#include "engine/core/Format.h"

namespace Ovra {
namespace {
constexpr float Blend = 0.1f, LoopBlend = 0.25f;
}

// ---- acts ----

std::string CharacterActorLumeth::StepAct::StateOf(const char* part) const { return Format("act{0:00}.{1}", slot, part); }

void CharacterActorLumeth::StepAct::Begin(ActPtr act, int newSlot, int loop) {
    sact = std::move(act);
    slot = newSlot;
    loop_variation = loop;
    blend_start = true;
    step.set_next(sact->HasComeIn() ? STEP::ComeIn : STEP::Start);
}

void CharacterActorLumeth::StepAct::Start(ActPtr act, int newSlot, ActSequencePtr sequence) {
    next.reset();
    act_player.Start(std::move(sequence));
    Begin(std::move(act), newSlot, 0);
}

void CharacterActorLumeth::StepAct::Start(ActPtr act, int newSlot, int loop) {
    next.reset();
    act_player.Clear();
    Begin(std::move(act), newSlot, loop);
}

void CharacterActorLumeth::StepAct::Switch(ActPtr act, int newSlot, int loop) {
    if (step.get_current() != STEP::Loop) return Start(std::move(act), newSlot, loop);
    if (!next) next = Next{std::move(act), newSlot, loop};
    End();
}

void CharacterActorLumeth::StepAct::ChangeLoopVariation(int value) {
    loop_variation = value;
    step.set_next(STEP::Loop);
}

void CharacterActorLumeth::StepAct::Execute(float delta_time) {
    if (step.do_transition() != STEP::None) Leave();
    while (step.is_has_next()) {
        actor.state_->is_now_touch_enable = false;
        Enter(step.do_initialize());
    }
    step.do_execution(delta_time);
}

void CharacterActorLumeth::StepAct::PlayTrack(const TrackPtr& track) {
    if (actor.track_player && track) actor.track_player->PlayTrack(track);
}

void CharacterActorLumeth::StepAct::PlayLoop() {
    const size_t loop = size_t(std::max(loop_variation, 0));
    if (loop < sact->loops.size()) PlayTrack(sact->loops[loop].track);
    // Each loop begins in a pose of its own, and ends in the same. It must have begun before it is over.
    const std::string state = Format("{0}_{1}", StateOf("loop"), loop);
    const Clip* clip = actor.GetCurrentAnimationStateName() == state ? nullptr : actor.GetAnimationAtState(state);
    if (!actor.PlayAnimation(state, clip ? std::min(LoopBlend, clip->Length() / 2) : 0)) actor.PlayAnimation("idle", LoopBlend);
}

void CharacterActorLumeth::StepAct::Enter(STEP now) {
    switch (now) {
        case STEP::ComeIn:
            if (!actor.PlayAnimation(StateOf("come_in"), Blend)) step.set_next(STEP::Wait);
            return PlayTrack(sact->come_in);
        case STEP::Start:
            if (!sact->HasStart()) return step.set_next(STEP::Loop);
            if (!actor.PlayAnimation(StateOf("start"), blend_start ? Blend : 0)) step.set_next(STEP::Wait);
            return PlayTrack(sact->start);
        case STEP::Loop:
            PlayLoop();
            actor.state_->is_now_touch_enable = true;
            return;
        case STEP::End:
            if (!IsLoopOnly() && !actor.PlayAnimation(StateOf("end"), Blend)) actor.PlayAnimation("idle", Blend);
            return PlayTrack(sact->end);
        default: return;
    }
}

void CharacterActorLumeth::StepAct::Leave() {
    const bool isLooped = actor.IsNowCurrentAnimationLooped();
    using Type = CharaLumethActScript::ActType;
    switch (step.get_current()) {
        case STEP::ComeIn:
            if (!isLooped) return;
            actor.MoveByMotion();
            blend_start = false;
            return step.set_next(STEP::Start);
        case STEP::Start:
            if (!isLooped) return;
            actor.TakeOverPosture();
            return step.set_next(STEP::Loop);
        case STEP::Loop:
            if (!isLooped) return;
            if (sact->type == Type::Login || sact->type == Type::LoginCenter) {
                // Through its loops once, and then the last one for ever.
                if (loop_variation + 1 < int(sact->loops.size())) {
                    actor.TakeOverPosture();
                    ++loop_variation;
                }
            } else {
                actor.TakeOverPosture();
                if (act_player.IsValid()) {
                    act_player.Progress();
                    loop_variation = act_player.GetLoopIndex();
                }
            }
            return PlayLoop();
        case STEP::End:
            if (!isLooped && !IsLoopOnly()) return;
            act_player.Clear();
            if (!next) return step.set_next(STEP::Wait);
            Begin(next->act, next->slot, next->loop_variation);
            return next.reset();
        default: return;
    }
}

// ---- touches ----

void CharacterActorLumeth::StepTouchReac::Ask(TouchReactionPtr reaction, int slot) {
    sact = std::move(reaction);
    state_name = Format("t_react{0:00}", slot);
    step.init();
    step.set_next(STEP::Wait);
    step.do_initialize();
    const auto now = actor.state_->step.get_current();
    const bool isResting = now == CharacterActorLumeth::STEP::Idle_sit || now == CharacterActorLumeth::STEP::Act;
    const bool areEyesClosed = actor.GetEyeMode() == CharacterEyeMode::Close;
    revert_info = {actor.GetExpression(), actor.GetCheekRedden(), actor.GetLipMode(), actor.GetEyeTarget(), areEyesClosed, isResting ? now : CharacterActorLumeth::STEP::Idle};
    if (areEyesClosed) actor.SetEyeMode(CharacterEyeMode::Blink);  // who dozes wakes up
}

void CharacterActorLumeth::StepTouchReac::Execute(float delta_time) {
    if (step.do_transition() != STEP::None) Leave(delta_time);
    while (step.is_has_next()) Enter(step.do_initialize());
    step.do_execution(delta_time);
}

void CharacterActorLumeth::StepTouchReac::PlayTrack(const TrackPtr& track) {
    if (actor.track_player && track) actor.track_player->PlayTrack(track);
}

void CharacterActorLumeth::StepTouchReac::Enter(STEP now) {
    switch (now) {
        case STEP::Start:
            actor.PlayAnimation(state_name + ".start", Blend);
            return PlayTrack(sact->start);
        case STEP::Loop:
            // The controller goes on from the start by itself.
            if (sact->start) actor.SetAnimationState(state_name + ".loop");
            else actor.PlayAnimation(state_name + ".loop", Blend);
            return PlayTrack(sact->loop);
        case STEP::End:
            if (!sact->end || !actor.PlayAnimation(state_name + ".end", 0)) step.set_next(STEP::Wait);
            return PlayTrack(sact->end);
        default: return;
    }
}

void CharacterActorLumeth::StepTouchReac::Leave(float delta_time) {
    switch (step.get_current()) {
        case STEP::Start:
            if (actor.IsNowCurrentAnimationLooped()) step.set_next(STEP::Loop);
            return;
        case STEP::Loop:
            // Which the controller may enter a frame later.
            if (actor.GetCurrentAnimationStateName() != state_name + ".loop") actor.SetAnimationState(state_name + ".loop");
            if (!sact->loop || actor.IsWillAnimationLoop(state_name + ".loop", delta_time)) step.set_next(STEP::End);
            return;
        case STEP::End:
            if (actor.IsNowCurrentAnimationLooped()) step.set_next(STEP::Wait);
            return;
        default: return;
    }
}

void CharacterActorLumeth::StepTouchReac::Revert() {
    switch (revert_info.step) {
        case CharacterActorLumeth::STEP::Act:
            actor.state_->act.GoOn();
            actor.state_->step.set_next(CharacterActorLumeth::STEP::Act);
            break;
        case CharacterActorLumeth::STEP::Idle_sit: actor.PlayIdleSitPose(); break;
        default: actor.state_->step.set_next(CharacterActorLumeth::STEP::Idle); break;
    }
    actor.SetExpression(revert_info.expression_id);
    actor.SetCheekRedden(revert_info.cheek_redden_level);
    actor.SetLipMode(revert_info.lip_mode);
    if (revert_info.are_eyes_closed) actor.SetEyeMode(CharacterEyeMode::Close);
    if (revert_info.eye_target) actor.SetEyeTarget(revert_info.eye_target, Blend);
    else actor.StopEyeDirectionControl(Blend);
}

}  // namespace Ovra
