// How hands hold a thing: fingers close around it, or it stands on the palm. The other hand helps if it is near.
#pragma once
#include "tools/figures/form/Model.h"
#include "tools/figures/poses/Poser.h"

namespace tools::figures {

struct Grasp {
    // One of these is above 0: the thing's radius there.
    float closed = 0;    // fingers close around it
    float hanging = 0;   // the same, and it hangs down
    float standing = 0;  // it stands on the palm
    float high = 0;      // where fingers close around it, above its foot
    float wide = 0;      // how far apart two hands hold it; without that, one holds it above the other
};

// A thing's place and axes in the figure at rest. It follows the bone of the hand.
struct Held {
    Vector3 at, side, up, ahead;
    int hand;
};

// Bends the hands of a pose around a thing, and says where this is. `body` tells how thick a palm is.
Held Grip(const Model& body, PoseValues& pose, const Grasp& grasp, bool isLeft);

}  // namespace tools::figures
