// Computes the joints of an arm from the place and the direction of its hand, and lets dials tell both.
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

// The middle of a palm, and where fingers and palm point, in the figure's space.
struct HandPlace {
    Vector3 at, fingers, palm;
};

// How the chest has moved since it was at rest. Dials tell places and directions of hands as if it still were.
Matrix ChestMove(const Skeleton& skeleton, const std::vector<Matrix>& worlds);
void PutHand(PoseValues& dials, const Skeleton& skeleton, const Matrix& chestMove, int side, const HandPlace& hand);

}  // namespace tools::figures
