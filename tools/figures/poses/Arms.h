// Computes the joints of an arm from the place and the direction of its hand.
#pragma once
#include "tools/figures/poses/Poser.h"

namespace tools::figures {

// The trunk that carries the arms, in the figure's space.
struct TrunkPose {
    Vector3 hipsAt, chestAt;
    Quaternion hips, chest;
};

// The point at rest from which dials measure hands.
inline Vector3 BetweenShoulders(const Skeleton& skeleton) { return skeleton.bones[Bones::UpperArmL].at * Vector3(0, 1, 1); }

// How an arm's bones are turned, in the figure's space.
struct ArmTurns {
    Quaternion collar, upper, forearm, hand;
};

ArmTurns PoseArm(const Skeleton& skeleton, const PoseValues& dials, int side, const TrunkPose& trunk);

}  // namespace tools::figures
