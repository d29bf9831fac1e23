// Which bones move the skin of trunk, arms and legs.
#pragma once
#include <vector>

#include "tools/figures/form/Skeleton.h"
#include "tools/figures/form/Solid.h"

namespace tools::figures {

Weights TrunkWeights(Vector3 at);

struct LimbRing {  // of skin, around an arm or a leg
    float along;   // metres from the shoulder, or above the floor
    Weights weights;
    // At a joint: on its inner side, skin mostly follows the nearer half of the limb. The outer side has a bone of its own.
    Weights inner{};
    int outer = -1;

    Weights At(float inward) const;  // 1 on the inner side .. -1 on the outer one
};
// From the trunk on. side: 0 is left
std::vector<LimbRing> ArmRings(int side);
std::vector<LimbRing> LegRings(int side);

}  // namespace tools::figures
