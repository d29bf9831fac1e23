#include "chara/model/IK/ipDirectionVector.h"

#include "engine/core/Maths.h"

namespace Ovra::CharaInternal::IK {

namespace {
constexpr Vector3 Sideways{1, 0, 0};
}

ipDirectionVector::ipDirectionVector() {
    direction = {Sideways, Sideways, Sideways, Sideways};
    start_goal_pivot = {Sideways, 0};
}

void ipDirectionVector::setCurrent(Vector3 value) {
    direction.current = value;
    status = {true, true};
}

void ipDirectionVector::setTarget(Vector3 value) {
    direction.target = value;
    status.is_target_following = true;
}

void ipDirectionVector::startWithDuration(Vector3 goal, float duration) {
    direction.start = direction.current;
    direction.goal = direction.target = goal;
    FindPivot();
    omega.current = omega.next = omega.min;
    passage_time = {0, duration};
    status = {true, true};
}

void ipDirectionVector::startWithSpeed(Vector3 goal, float speed) {
    startWithDuration(goal, 0);
    passage_time.duration = start_goal_pivot.angle / speed;
}

void ipDirectionVector::FindPivot() {
    const Vector3 axis = Maths::Normalize(Maths::Cross(direction.start, direction.goal));
    if (axis == Vector3()) start_goal_pivot = {Sideways, 0};  // there is no way to tell how to turn
    else start_goal_pivot = {axis, Maths::Angle(direction.start, direction.goal)};
}

void ipDirectionVector::execute(float delta_time) {
    FollowTarget(delta_time);
    if (passage_time.current >= passage_time.duration) status.is_moving_to_goal = false;
    if (!status.is_moving_to_goal) {
        direction.current = direction.goal;
        return;
    }
    const float t = Maths::Clamp01(passage_time.current / passage_time.duration);
    direction.current = Maths::AngleAxis(std::sin(t * Maths::Pi / 2) * start_goal_pivot.angle, start_goal_pivot.axis) * direction.start;
    passage_time.current += delta_time;
}

void ipDirectionVector::FollowTarget(float delta_time) {
    if (!status.is_target_following) return;
    const float angle = Maths::Angle(direction.goal, direction.target);
    const Vector3 axis = Maths::Normalize(Maths::Cross(direction.goal, direction.target));
    omega.next = std::clamp(angle * 4, omega.min, omega.max);
    const float change = 4 * omega.min * delta_time;
    omega.current += std::clamp(omega.next - omega.current, -change, change);
    if (angle <= omega.current * delta_time) {
        direction.goal = direction.target;
        status.is_target_following = false;
    } else {
        direction.goal = Maths::AngleAxis(omega.current * delta_time, axis) * direction.goal;
    }
    FindPivot();
}

}  // namespace Ovra::CharaInternal::IK
