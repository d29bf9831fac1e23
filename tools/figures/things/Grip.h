// How hands hold a thing: fingers close around it, or it stands on the palm. The other hand helps if it is near.
#pragma once
#include "tools/figures/form/Model.h"
#include "tools/figures/poses/Poser.h"

namespace tools::figures {

struct Grasp {
    enum Way { Closed, Standing, Hanging };  // in the closed hand, on the palm, or from the closed hand
    Way way = Closed;
    float radius = 0.008f;  // of what fingers close around, or of the foot that stands on the palm
    float high = 0;         // where the closed hand holds it, above its foot
    float wide = 0;         // how far apart two hands hold it; without that, one holds it above the other
};

// A thing's place and axes in the figure at rest. It follows the bone of the hand.
struct Held {
    Vector3 at, side, up, ahead;
    int hand;
};

// Bends the hands of a pose around a thing, and says where this is. `body` tells how thick a palm is.
Held Grip(const Model& body, PoseValues& pose, const Grasp& grasp, bool isLeft);

}  // namespace tools::figures
