// A direction that turns smoothly to a goal, while the goal itself moves to its target. Angles in degrees, times in seconds.
#pragma once
#include "engine/core/Vector.h"

namespace Ovra::CharaInternal::IK {

class ipDirectionVector {
public:
    ipDirectionVector();

    void setCurrent(Vector3 value);
    void setTarget(Vector3 value);  // the goal moves there gradually
    Vector3 getCurrent() const { return direction_.current; }
    Vector3 getStart() const { return direction_.start; }
    Vector3 getGoal() const { return direction_.goal; }
    Vector3 getTarget() const { return direction_.target; }

    void startWithDuration(Vector3 goal, float duration);
    void startWithSpeed(Vector3 goal, float speed);
    void execute(float delta_time);

private:
    void FindPivot();
    void FollowTarget(float delta_time);

    struct {
        Vector3 start, goal, target, current;
    } direction_;
    struct {
        Vector3 axis;
        float angle = 0;
    } startGoalPivot_;
    struct {
        float max = 360, min = 72, current = 72, next = 72;
    } omega_;  // speed of the goal, in degrees a second
    struct {
        float current = 0, duration = 1;
    } passageTime_;
    struct {
        bool is_moving_to_goal = false, is_target_following = false;
    } status_;
};

}  // namespace Ovra::CharaInternal::IK
