// Steps: moves the body while each foot stays fixed as long as it is on the floor.
#pragma once
#include <functional>
#include <vector>

#include "tools/figures/Motion.h"

namespace Figures {

struct Step {
    int side;            // 0 left, 1 right
    float lift, land;    // seconds
};

struct Walk {
    float length = 1;
    float framesPerSecond = 60;
    bool loops = false;                         // stays in place, as if the floor moved
    std::function<Vector3(float)> way;          // x and z in centimetres, y the turn in degrees, at any time
    std::vector<Step> steps;                    // in order of time; what loops repeats them
    PoseValues start = Standing();
    float energy = 1;                           // of arms and hips
    bool runs = false, carries = false;         // hands stay where they are
};

std::vector<PoseValues> Walked(const Walk& walk, const Manner& manner);

}  // namespace Figures
