/*
 * Steps through the phases of acts and touch reactions and plays the animation and the track of
 * each. The methods that start or end something only ask for a phase. Execute then looks whether
 * the present phase has ended and enters phases until none is waiting, so an absent one is passed
 * over within the same call. An act stays in its loop until its end is asked for, while a reaction
 * moves on by itself. Revert afterwards sends an interrupted act back to its loop.
 */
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
    blendStart_ = true;
    step_.set_next(sact->HasComeIn() ? STEP::ComeIn : STEP::Start);
}

void CharacterActorLumeth::StepAct::Start(ActPtr act, int newSlot, ActSequencePtr sequence) {
    next_.reset();
    act_player.Start(std::move(sequence));
    Begin(std::move(act), newSlot, 0);
}

void CharacterActorLumeth::StepAct::Start(ActPtr act, int newSlot, int loop) {
    next_.reset();
    act_player.Clear();
    Begin(std::move(act), newSlot, loop);
}

void CharacterActorLumeth::StepAct::Switch(ActPtr act, int newSlot, int loop) {
    // The end is played only for an act in its loop; in other phases the new act replaces it at
    // once. While still in the loop, a second request does not displace the first. Once the end
    // phase has begun, a new one starts right away and drops the waiting act.
    if (step_.get_current() != STEP::Loop) return Start(std::move(act), newSlot, loop);
    if (!next_) next_ = Next{std::move(act), newSlot, loop};
    End();
}

void CharacterActorLumeth::StepAct::ChangeLoopVariation(int value) {
    loop_variation = value;
    step_.set_next(STEP::Loop);
}

void CharacterActorLumeth::StepAct::Execute(float delta_time) {
    if (step_.do_transition() != STEP::None) CheckEnd();
    while (step_.is_has_next()) {
        // Touches are switched off as a phase is entered, and only the loop switches them on
        // again.
        actor_.state_->is_now_touch_enable = false;
        Enter(step_.do_initialize());
    }
    step_.do_execution(delta_time);
}

void CharacterActorLumeth::StepAct::PlayTrack(const TrackPtr& track) {
    if (actor_.trackPlayer_ && track) actor_.trackPlayer_->PlayTrack(track);
}

void CharacterActorLumeth::StepAct::PlayLoop() {
    // A variation of -1 counts as 0. One past the last loop plays no track, and if its state
    // cannot be played, the idle animation stands in.
    const size_t loop = size_t(std::max(loop_variation, 0));
    if (loop < sact->loops.size()) PlayTrack(sact->loops[loop].track);
    // Loops begin with different poses, so a change to another loop is blended, for half of the new loop's clip at most.
    const std::string state = Format("{0}_{1}", StateOf("loop"), loop);
    // No clip means no blend, which is the case when a loop repeats itself. A new loop of 0.3
    // seconds is blended for 0.15, one of 2 seconds for the full 0.25.
    const Clip* clip = actor_.GetCurrentAnimationStateName() == state ? nullptr : actor_.GetAnimationAtState(state);
    if (!actor_.PlayAnimation(state, clip ? std::min(LoopBlend, clip->Length() / 2) : 0)) actor_.PlayAnimation("idle", LoopBlend);
}

void CharacterActorLumeth::StepAct::Enter(STEP now) {
    switch (now) {
        case STEP::ComeIn:
            if (!actor_.PlayAnimation(StateOf("come_in"), Blend)) step_.set_next(STEP::Wait);
            return PlayTrack(sact->come_in);
        case STEP::Start:
            if (!sact->HasStart()) return step_.set_next(STEP::Loop);
            if (!actor_.PlayAnimation(StateOf("start"), blendStart_ ? Blend : 0)) step_.set_next(STEP::Wait);
            return PlayTrack(sact->start);
        case STEP::Loop:
            PlayLoop();
            actor_.state_->is_now_touch_enable = true;
            return;
        case STEP::End:
            // An act that lacks a start or an end track keeps its loop animation here, and
            // CheckEnd lets it go at the next check without waiting for a clip.
            if (!IsLoopOnly() && !actor_.PlayAnimation(StateOf("end"), Blend)) actor_.PlayAnimation("idle", Blend);
            return PlayTrack(sact->end);
        default: return;
    }
}

void CharacterActorLumeth::StepAct::CheckEnd() {
    const bool isLooped = actor_.IsNowCurrentAnimationLooped();
    using Type = CharaLumethActScript::ActType;
    switch (step_.get_current()) {
        case STEP::ComeIn:
            if (!isLooped) return;
            actor_.MoveByMotion();
            blendStart_ = false;
            return step_.set_next(STEP::Start);
        case STEP::Start:
            if (!isLooped) return;
            actor_.TakeOverPosture();
            return step_.set_next(STEP::Loop);
        case STEP::Loop:
            if (!isLooped) return;
            // With three loops, 0, 1 and 2 play in turn and 2 then repeats; a sequence in
            // act_player has no say here.
            if (sact->type == Type::Login || sact->type == Type::LoginCenter) {
                // Plays each loop once, then repeats the last one.
                if (loop_variation + 1 < int(sact->loops.size())) {
                    actor_.TakeOverPosture();
                    ++loop_variation;
                }
            } else {
                actor_.TakeOverPosture();
                if (act_player.IsValid()) {
                    // Progress comes first, so the index read after it is that of the loop about
                    // to play.
                    act_player.Progress();
                    loop_variation = act_player.GetLoopIndex();
                }
            }
            // Plays the loop directly instead of asking for the phase again, so touches stay
            // enabled between passes.
            return PlayLoop();
        case STEP::End:
            if (!isLooped && !IsLoopOnly()) return;
            act_player.Clear();
            if (!next_) return step_.set_next(STEP::Wait);
            Begin(next_->act, next_->slot, next_->loop_variation);
            return next_.reset();
        default: return;
    }
}

// ---- touches ----

void CharacterActorLumeth::StepTouchReac::Ask(TouchReactionPtr reaction, int slot) {
    // Only prepares the reaction: it rests in Wait until Start is called, which reads sact and so
    // needs this call first.
    sact = std::move(reaction);
    stateName_ = Format("t_react{0:00}", slot);
    step_.init();
    step_.set_next(STEP::Wait);
    step_.do_initialize();
    // Ask must run before the actor's own step is changed for the reaction, or the wrong step is
    // noted. An act and sitting are resumed afterwards; anything else becomes Idle.
    const auto now = actor_.state_->step.get_current();
    const bool isResting = now == CharacterActorLumeth::STEP::Idle_sit || now == CharacterActorLumeth::STEP::Act;
    // Has to be read before the eyes are set to blink below, or Revert would not know to close
    // them again.
    const bool areEyesClosed = actor_.GetEyeMode() == CharacterEyeMode::Close;
    revertInfo_ = {actor_.GetExpression(), actor_.GetCheekRedden(), actor_.GetLipMode(),
                   actor_.GetEyeTarget(),  areEyesClosed,           isResting ? now : CharacterActorLumeth::STEP::Idle};
    if (areEyesClosed) actor_.SetEyeMode(CharacterEyeMode::Blink);  // a sleeping idol wakes up
}

void CharacterActorLumeth::StepTouchReac::Execute(float delta_time) {
    if (step_.do_transition() != STEP::None) CheckEnd(delta_time);
    while (step_.is_has_next()) Enter(step_.do_initialize());
    step_.do_execution(delta_time);
}

void CharacterActorLumeth::StepTouchReac::PlayTrack(const TrackPtr& track) {
    if (actor_.trackPlayer_ && track) actor_.trackPlayer_->PlayTrack(track);
}

void CharacterActorLumeth::StepTouchReac::Enter(STEP now) {
    switch (now) {
        case STEP::Start: actor_.PlayAnimation(stateName_ + ".start", Blend); return PlayTrack(sact->start);
        case STEP::Loop:
            // The controller changes from the start to the loop by itself.
            if (sact->start) actor_.SetAnimationState(stateName_ + ".loop");
            else actor_.PlayAnimation(stateName_ + ".loop", Blend);
            return PlayTrack(sact->loop);
        case STEP::End:
            if (!sact->end || !actor_.PlayAnimation(stateName_ + ".end", 0)) step_.set_next(STEP::Wait);
            return PlayTrack(sact->end);
        default: return;
    }
}

void CharacterActorLumeth::StepTouchReac::CheckEnd(float delta_time) {
    switch (step_.get_current()) {
        case STEP::Start:
            if (actor_.IsNowCurrentAnimationLooped()) step_.set_next(STEP::Loop);
            return;
        case STEP::Loop:
            // While the controller blends from the start to the loop, the start is still its current state.
            if (actor_.GetCurrentAnimationStateName() != stateName_ + ".loop") actor_.SetAnimationState(stateName_ + ".loop");
            // Without a loop track, the end is asked for at the first check.
            if (!sact->loop || actor_.IsWillAnimationLoop(stateName_ + ".loop", delta_time)) step_.set_next(STEP::End);
            return;
        case STEP::End:
            if (actor_.IsNowCurrentAnimationLooped()) step_.set_next(STEP::Wait);
            return;
        default: return;
    }
}

void CharacterActorLumeth::StepTouchReac::Revert() {
    switch (revertInfo_.step) {
        case CharacterActorLumeth::STEP::Act:
            // Returns to the act's loop rather than its beginning, so the entrance and the start
            // are not played again.
            actor_.state_->act.GoOn();
            actor_.state_->step.set_next(CharacterActorLumeth::STEP::Act);
            break;
        case CharacterActorLumeth::STEP::Idle_sit: actor_.PlayIdleSitPose(); break;
        default: actor_.state_->step.set_next(CharacterActorLumeth::STEP::Idle); break;
    }
    actor_.SetExpression(revertInfo_.expression_id);
    actor_.SetCheekRedden(revertInfo_.cheek_redden_level);
    actor_.SetLipMode(revertInfo_.lip_mode);
    if (revertInfo_.are_eyes_closed) actor_.SetEyeMode(CharacterEyeMode::Close);
    if (revertInfo_.eye_target) actor_.SetEyeTarget(revertInfo_.eye_target, Blend);
    else actor_.StopEyeDirectionControl(Blend);
}

}  // namespace Ovra
