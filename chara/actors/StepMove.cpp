/*
 * Walks a character along a path with a start clip, a repeating loop clip and an end clip. Create
 * has to come first, as it supplies the actor and the animation set; StartMove then takes the
 * path, and Execute moves her each frame. The phases share curDist_, the distance along the path:
 * in the start and the end it follows how far the clip has carried the body, while in the loop it
 * grows at a fixed speed. The loop is left near the point from which the end clip can bring her to
 * the goal.
 */
#include "chara/actors/StepMove.h"

#include "chara/actors/CharacterActorLumeth.h"
#include "chara/runtime/Character.h"
#include "engine/core/Maths.h"

namespace Ovra::CharaInternal {
namespace {

constexpr float LargestWalkingTurn = 90;  // degrees
constexpr float LongestOffset = 0.11f, StepBlend = 0.1f;

float YawOf(const SceneObject& object) { return object.place.Euler().y; }

}  // namespace

// ---- properties of a path ----

StepMove::PointType StepMove::GetPathStartPointType(const LumethPath& path) {
    return path.GetStartActPoint() ? path.GetStartActPoint()->GetPointType() : PointType::Stand;
}
StepMove::PointType StepMove::GetPathEndPointType(const LumethPath& path) {
    return path.GetEndActPoint() ? path.GetEndActPoint()->GetPointType() : PointType::Stand;
}

float StepMove::GetPathAngleByDistance(const LumethPath& path, float distance) {
    const Vector3 direction = path.GetDirectionByDistance(distance);
    return std::atan2(direction.x, direction.z) * Maths::ToDegrees;
}

bool StepMove::IsWalkingTurnStart(const Character& chr, const LumethPath& path) {
    // With the path at 120 degrees and the character at 40, the difference is 80 and she can turn
    // while walking; from 0 it would be 120, too much.
    return GetPathStartPointType(path) != PointType::RoomEntry &&
           std::abs(Character::SNormDegree(GetPathAngleByDistance(path, 0) - chr.GetAngle())) <= LargestWalkingTurn;
}
bool StepMove::IsWalkingTurnGoal(const LumethPath& path) {
    return GetPathEndPointType(path) != PointType::RoomEntry && path.GetEndTransform() &&
           std::abs(Character::SNormDegree(YawOf(*path.GetEndTransform()) - GetPathAngleByDistance(path, path.GetTotalLengthOfPath()))) <=
               LargestWalkingTurn;
}

// ---- walking ----

void StepMove::Create(CharacterActorLumeth& owner, const MoveAnimSet& move_anim_set) {
    actor_ = &owner;
    set_ = &move_anim_set;
    stateNameStart_ = set_->state_name + ".start";
    stateNameLoop_ = set_->state_name + ".loop";
    stateNameEnd_ = set_->state_name + ".end";
    animClipLoop_ = actor_->GetAnimationAtState(stateNameLoop_);
}

void StepMove::StartMove(LumethPath& way, const CharacterMoveOptions&) {
    path_ = &way;
    startAngle_ = curDist_ = 0;
    // Cleared for each walk, so a walking turn has to be set after this call to have an effect.
    isWalkingTurnStart_ = isWalkingTurnGoal_ = false;
    fromStand_ = GetPathStartPointType(way) != PointType::RoomEntry;
    toStand_ = GetPathEndPointType(way) != PointType::RoomEntry;
    step_.set_next(fromStand_ ? STEP::MoveStart : STEP::MoveLoop);

    // Lets her begin where she stands instead of jumping onto the path. A gap longer than 0.11 is
    // cut to that length, so from 0.22 away she still jumps half of it.
    positionOffset_ = actor_->GetCharacter().GetPosition() - way.GetPositionByDistance(0);
    positionOffset_.y = 0;
    if (const float length = Maths::Length(positionOffset_); length > LongestOffset) positionOffset_ *= LongestOffset / length;
}

void StepMove::Execute(float delta_time) {
    if (!path_) return step_.set_next(STEP::Done), void(step_.do_initialize());  // its room has been unloaded
    if (step_.do_transition() != STEP::None) CheckEnd(delta_time);
    while (step_.is_has_next()) Enter(step_.do_initialize());
    Walk(step_.do_execution(delta_time), delta_time);
}

bool StepMove::IsLooping() const { return actor_->GetCurrentAnimation() && actor_->GetAnimator()->Current().Is(stateNameLoop_); }
// On a path of 5 with an end_distance of 0.8 the loop stops at 4.2; where no end clip follows, it
// runs the full 5.
float StepMove::LoopGoal() const { return path_->GetTotalLengthOfPath() - (toStand_ ? set_->end_distance : 0); }

void StepMove::CheckEnd(float delta_time) {
    switch (step_.get_current()) {
        case STEP::MoveStart:
            if (actor_->IsNowCurrentAnimationLooped()) step_.set_next(STEP::MoveLoop);
            return;
        case STEP::MoveLoop: {
            if (!IsLooping()) return;
            // At 0.98 in a clip of 1 second, a frame of 0.04 passes the end by 0.02. The loop is
            // left there only within half a loop_distance of its goal: with 1.2, a rest of 0.7
            // means another pass, and 0.5 does not.
            const float over = actor_->GetCurrentAnimationTime() + delta_time - actor_->GetCurrentAnimation()->Length();
            if (over < 0 || std::abs(LoopGoal() - curDist_) > set_->loop_distance * 0.5f) return;
            endAnimStartTime_ = over + delta_time;
            // Adds this frame's advance here, because Walk will already be in the end phase: 4.1
            // at speed 1.2 and 0.05 seconds becomes 4.16.
            endStartDist_ = curDist_ + set_->speed * delta_time;
            step_.set_next(toStand_ ? STEP::MoveEnd : STEP::Done);
            return;
        }
        case STEP::MoveEnd:
            if (!actor_->IsNowCurrentAnimationLooped()) return;
            actor_->TakeOverPosture();
            actor_->PlayAnimation("idle", 0);
            step_.set_next(STEP::Done);
            return;
        default: return;
    }
}

void StepMove::Enter(STEP next) {
    Character& chr = actor_->GetCharacter();
    switch (next) {
        case STEP::MoveStart:
            startAngle_ = chr.GetAngle();
            curDist_ = 0;
            actor_->PlayAnimation(stateNameStart_, StepBlend);
            return;
        case STEP::MoveLoop:
            if (fromStand_) {
                // The start clip has carried the body ahead of the character. The character
                // catches up here, because the loop phase places the character itself and not the
                // body.
                chr.Place().Move(chr.GetPositionNode()->place.LocalPosition());
                // The start clip has run a little past its end; the loop clip skips that time.
                const StateRecord& now = actor_->GetAnimator()->Current();
                actor_->PlayAnimation(stateNameLoop_, 0, float((now.Passes() - std::floor(now.Passes())) * now.length));
            } else {
                // Starts within the loop clip, so that one of its passes ends where she must begin to stop.
                const float rest = std::fmod(path_->GetTotalLengthOfPath() - set_->end_distance, set_->loop_distance);
                // With a path of 5, end_distance 0.8, loop_distance 1.2 and a loop of 1 second,
                // rest is 0.6 and the clip starts at 0.5 + 0.1. The outer fmod wraps a sum past
                // the loop's end: 1.1 becomes 0.1.
                actor_->PlayAnimation(stateNameLoop_, StepBlend,
                                      std::fmod(set_->loop_duration * (1 - rest / set_->loop_distance) + 0.1f, set_->loop_duration));
            }
            return;
        case STEP::MoveEnd: actor_->PlayAnimation(stateNameEnd_, 0, endAnimStartTime_); return;
        default: return;
    }
}

void StepMove::Walk(STEP now, float delta_time) {
    if (now == STEP::None || now == STEP::Done) return;
    ShortenOffset(delta_time);
    const float length = path_->GetTotalLengthOfPath();
    const float time = actor_->GetCurrentAnimationTime(), carried = actor_->GetCharacter().GetPositionNode()->place.LocalPosition().z;
    const Clip* clip = actor_->GetCurrentAnimation();
    switch (now) {
        case STEP::MoveStart: {
            curDist_ = carried;
            float angle = GetPathAngleByDistance(*path_, curDist_);
            if (isWalkingTurnStart_ && time < set_->first_step_frame)
                angle = Maths::LerpAngle(startAngle_, GetPathAngleByDistance(*path_, set_->first_step_distance), time / set_->first_step_frame);
            return PlaceBody(path_->GetPositionByDistance(curDist_) + positionOffset_, angle);
        }
        case STEP::MoveLoop:
            curDist_ = std::min(curDist_ + set_->speed * delta_time, LoopGoal());
            Place(path_->GetPositionByDistance(curDist_) + positionOffset_, GetPathAngleByDistance(*path_, curDist_));
            if (animClipLoop_ && IsLooping() && animClipLoop_->Length() <= time + delta_time)
                actor_->SetCurrentAnimationTime(time + delta_time - animClipLoop_->Length());
            return;
        case STEP::MoveEnd: {
            // Stays 0 until the end clip is the current one. Interpolating over the clip absorbs
            // what the loop's last pass was off by: on a path of 5, starting from 4.16, a share of
            // 0.5 gives 4.58, and 1 gives exactly 5.
            const float share = clip && clip->Name() == set_->anim_name_end ? carried / set_->end_distance : 0;
            curDist_ = Maths::Lerp(endStartDist_, length, share);
            float angle = GetPathAngleByDistance(*path_, curDist_);
            const float lastStep = length - set_->last_step_distance;
            if (isWalkingTurnGoal_ && clip && curDist_ > lastStep)
                angle = Maths::LerpAngle(GetPathAngleByDistance(*path_, lastStep), YawOf(*path_->GetEndTransform()),
                                         Maths::InverseLerp(set_->first_step_frame, clip->Length(), time));
            // The offset is left out here, so she stops on the path itself.
            return PlaceBody(path_->GetPositionByDistance(curDist_), angle);
        }
        default: return;
    }
}

void StepMove::Place(Vector3 position, float angle) {
    actor_->GetCharacter().SetPosition(position);
    actor_->GetCharacter().SetAngle(angle);
}

// Places the character so that her body is at this position: the clip moves the body away from the character.
void StepMove::PlaceBody(Vector3 position, float angle) {
    Place(position, angle);
    Character& chr = actor_->GetCharacter();
    chr.Place().Move(-chr.GetPositionNode()->place.LocalPosition());
}

void StepMove::ShortenOffset(float delta_time) {
    // The offset shrinks by 5 percent a frame, but by at least a tenth and at most four tenths of
    // the distance walked. At speed 1 and 0.05 seconds, 0.11 becomes 0.1045, and 0.04 becomes
    // 0.035.
    const float least = set_->speed * delta_time * 0.1f, length = Maths::Length(positionOffset_);
    const float rest = length + std::clamp(length * -0.05f, -4 * least, -least);
    // An offset of zero length also ends in the first case, so there is no division by zero.
    positionOffset_ = rest <= least ? Vector3() : positionOffset_ * (rest / length);
}

}  // namespace Ovra::CharaInternal
