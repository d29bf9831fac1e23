/*
 * Turns a direction along an arc from start to goal, while the goal itself may still be moving to
 * a target at a limited speed. A start method sets the arc and its duration; execute, called with
 * each time step, first moves the goal, then places the current direction on the arc. Once the
 * time is up, the current direction is simply the goal.
 */
#include "chara/model/IK/ipDirectionVector.h"

#include "engine/core/Maths.h"

namespace Ovra::CharaInternal::IK {

namespace {
constexpr Vector3 Sideways{1, 0, 0};
}

ipDirectionVector::ipDirectionVector() {
    direction_ = {Sideways, Sideways, Sideways, Sideways};
    startGoalPivot_ = {Sideways, 0};
}

void ipDirectionVector::setCurrent(Vector3 value) {
    direction_.current = value;
    status_ = {true, true};
}

void ipDirectionVector::setTarget(Vector3 value) {
    direction_.target = value;
    status_.is_target_following = true;
}

void ipDirectionVector::startWithDuration(Vector3 goal, float duration) {
    // Start is taken from the current direction before FindPivot, which needs both ends of the
    // arc.
    direction_.start = direction_.current;
    direction_.goal = direction_.target = goal;
    FindPivot();
    omega_.current = omega_.next = omega_.min;
    passageTime_ = {0, duration};
    status_ = {true, true};
}

void ipDirectionVector::startWithSpeed(Vector3 goal, float speed) {
    startWithDuration(goal, 0);
    // The angle is known only after FindPivot has run inside startWithDuration: 90 degrees at a
    // speed of 45 take 2 seconds.
    passageTime_.duration = startGoalPivot_.angle / speed;
}

void ipDirectionVector::FindPivot() {
    const Vector3 axis = Maths::Normalize(Maths::Cross(direction_.start, direction_.goal));
    if (axis == Vector3()) startGoalPivot_ = {Sideways, 0};  // equal or opposite vectors: the direction waits, then jumps to the goal
    else startGoalPivot_ = {axis, Maths::Angle(direction_.start, direction_.goal)};
}

void ipDirectionVector::execute(float delta_time) {
    FollowTarget(delta_time);
    // Tested before the division below, so a duration of 0 goes straight to the goal.
    if (passageTime_.current >= passageTime_.duration) status_.is_moving_to_goal = false;
    if (!status_.is_moving_to_goal) {
        direction_.current = direction_.goal;
        return;
    }
    const float t = Maths::Clamp01(passageTime_.current / passageTime_.duration);
    // The sine makes the turn fast at first and slow at the end: at half the time it is about
    // 0.71, so 64 of 90 degrees are done.
    direction_.current = Maths::AngleAxis(std::sin(t * Maths::Pi / 2) * startGoalPivot_.angle, startGoalPivot_.axis) * direction_.start;
    passageTime_.current += delta_time;
}

void ipDirectionVector::FollowTarget(float delta_time) {
    if (!status_.is_target_following) return;
    const float angle = Maths::Angle(direction_.goal, direction_.target);
    const Vector3 axis = Maths::Normalize(Maths::Cross(direction_.goal, direction_.target));
    // The wanted speed falls as the goal gets near: 120 degrees left give 360, 45 give 180, and 10
    // give the minimum of 72.
    omega_.next = std::clamp(angle * 4, omega_.min, omega_.max);
    const float change = 4 * omega_.min * delta_time;
    omega_.current += std::clamp(omega_.next - omega_.current, -change, change);
    // The last step lands exactly on the target instead of overshooting it.
    if (angle <= omega_.current * delta_time) {
        direction_.goal = direction_.target;
        status_.is_target_following = false;
    } else {
        direction_.goal = Maths::AngleAxis(omega_.current * delta_time, axis) * direction_.goal;
    }
    // The goal has moved but start and elapsed time stay, so the arc is measured anew.
    FindPivot();
}

}  // namespace Ovra::CharaInternal::IK
