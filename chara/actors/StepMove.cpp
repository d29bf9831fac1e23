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

// ---- what a path asks for ----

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
    return GetPathStartPointType(path) != PointType::RoomEntry &&
           std::abs(Character::SNormDegree(GetPathAngleByDistance(path, 0) - chr.GetAngle())) <= LargestWalkingTurn;
}
bool StepMove::IsWalkingTurnGoal(const LumethPath& path) {
    return GetPathEndPointType(path) != PointType::RoomEntry && path.GetEndTransform() &&
           std::abs(Character::SNormDegree(YawOf(*path.GetEndTransform()) - GetPathAngleByDistance(path, path.GetTotalLengthOfPath()))) <= LargestWalkingTurn;
}

// ---- walking ----

void StepMove::Create(CharacterActorLumeth& owner, const MoveAnimSet& move_anim_set) {
    actor = &owner;
    set = &move_anim_set;
    state_name_start = set->state_name + ".start";
    state_name_loop = set->state_name + ".loop";
    state_name_end = set->state_name + ".end";
    anim_clip_loop = actor->GetAnimationAtState(state_name_loop);
}

void StepMove::StartMove(LumethPath& way, const CharacterMoveOptions&) {
    path = &way;
    start_angle = cur_dist = 0;
    is_walking_turn_start = is_walking_turn_goal = false;
    from_stand = GetPathStartPointType(way) != PointType::RoomEntry;
    to_stand = GetPathEndPointType(way) != PointType::RoomEntry;
    step.set_next(from_stand ? STEP::MoveStart : STEP::MoveLoop);

    position_offset = actor->GetCharacter().GetPosition() - way.GetPositionByDistance(0);
    position_offset.y = 0;
    if (const float length = Maths::Length(position_offset); length > LongestOffset) position_offset *= LongestOffset / length;
}

void StepMove::Execute(float delta_time) {
    if (!path) return step.set_next(STEP::Done), void(step.do_initialize());  // its room has gone
    if (step.do_transition() != STEP::None) Leave(delta_time);
    while (step.is_has_next()) Enter(step.do_initialize());
    Walk(step.do_execution(delta_time), delta_time);
}

bool StepMove::IsLooping() const { return actor->GetCurrentAnimation() && actor->GetAnimator()->Current().Is(state_name_loop); }
float StepMove::LoopGoal() const { return path->GetTotalLengthOfPath() - (to_stand ? set->end_distance : 0); }

void StepMove::Leave(float delta_time) {
    switch (step.get_current()) {
        case STEP::MoveStart:
            if (actor->IsNowCurrentAnimationLooped()) step.set_next(STEP::MoveLoop);
            return;
        case STEP::MoveLoop: {
            if (!IsLooping()) return;
            const float over = actor->GetCurrentAnimationTime() + delta_time - actor->GetCurrentAnimation()->Length();
            if (over < 0 || std::abs(LoopGoal() - cur_dist) > set->loop_distance * 0.5f) return;
            end_anim_start_time = over + delta_time;
            end_start_dist = cur_dist + set->speed * delta_time;
            step.set_next(to_stand ? STEP::MoveEnd : STEP::Done);
            return;
        }
        case STEP::MoveEnd:
            if (!actor->IsNowCurrentAnimationLooped()) return;
            actor->TakeOverPosture();
            actor->PlayAnimation("idle", 0);
            step.set_next(STEP::Done);
            return;
        default: return;
    }
}

void StepMove::Enter(STEP next) {
    Character& chr = actor->GetCharacter();
    switch (next) {
        case STEP::MoveStart:
            start_angle = chr.GetAngle();
            cur_dist = 0;
            actor->PlayAnimation(state_name_start, StepBlend);
            return;
        case STEP::MoveLoop:
            if (from_stand) {
                chr.Place().Move(chr.GetPositionNode()->place.LocalPosition());
                // Where the first clip ran over its end.
                const StateRecord& now = actor->GetAnimator()->Current();
                actor->PlayAnimation(state_name_loop, 0, float((now.Passes() - std::floor(now.Passes())) * now.length));
            } else {
                // So that a pass ends where she has to begin to stop.
                const float rest = std::fmod(path->GetTotalLengthOfPath() - set->end_distance, set->loop_distance);
                actor->PlayAnimation(state_name_loop, StepBlend, std::fmod(set->loop_duration * (1 - rest / set->loop_distance) + 0.1f, set->loop_duration));
            }
            return;
        case STEP::MoveEnd: actor->PlayAnimation(state_name_end, 0, end_anim_start_time); return;
        default: return;
    }
}

void StepMove::Walk(STEP now, float delta_time) {
    if (now == STEP::None || now == STEP::Done) return;
    ShortenOffset(delta_time);
    const float length = path->GetTotalLengthOfPath();
    const float time = actor->GetCurrentAnimationTime(), carried = actor->GetCharacter().GetPositionNode()->place.LocalPosition().z;
    const Clip* clip = actor->GetCurrentAnimation();
    switch (now) {
        case STEP::MoveStart: {
            cur_dist = carried;
            float angle = GetPathAngleByDistance(*path, cur_dist);
            if (is_walking_turn_start && time < set->first_step_frame)
                angle = Maths::LerpAngle(start_angle, GetPathAngleByDistance(*path, set->first_step_distance), time / set->first_step_frame);
            return PlaceBody(path->GetPositionByDistance(cur_dist) + position_offset, angle);
        }
        case STEP::MoveLoop:
            cur_dist = std::min(cur_dist + set->speed * delta_time, LoopGoal());
            Place(path->GetPositionByDistance(cur_dist) + position_offset, GetPathAngleByDistance(*path, cur_dist));
            if (anim_clip_loop && IsLooping() && anim_clip_loop->Length() <= time + delta_time)
                actor->SetCurrentAnimationTime(time + delta_time - anim_clip_loop->Length());
            return;
        case STEP::MoveEnd: {
            const float share = clip && clip->Name() == set->anim_name_end ? carried / set->end_distance : 0;
            cur_dist = Maths::Lerp(end_start_dist, length, share);
            float angle = GetPathAngleByDistance(*path, cur_dist);
            const float lastStep = length - set->last_step_distance;
            if (is_walking_turn_goal && clip && cur_dist > lastStep)
                angle = Maths::LerpAngle(GetPathAngleByDistance(*path, lastStep), YawOf(*path->GetEndTransform()),
                                         Maths::InverseLerp(set->first_step_frame, clip->Length(), time));
            return PlaceBody(path->GetPositionByDistance(cur_dist), angle);
        }
        default: return;
    }
}

void StepMove::Place(Vector3 position, float angle) {
    actor->GetCharacter().SetPosition(position);
    actor->GetCharacter().SetAngle(angle);
}

// Her body, which the clip carries away from where she is.
void StepMove::PlaceBody(Vector3 position, float angle) {
    Place(position, angle);
    Character& chr = actor->GetCharacter();
    chr.Place().Move(-chr.GetPositionNode()->place.LocalPosition());
}

void StepMove::ShortenOffset(float delta_time) {
    const float least = set->speed * delta_time * 0.1f, length = Maths::Length(position_offset);
    const float rest = length + std::clamp(length * -0.05f, -4 * least, -least);
    position_offset = rest <= least ? Vector3() : position_offset * (rest / length);
}

}  // namespace Ovra::CharaInternal
