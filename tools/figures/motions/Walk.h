// Makes figures walk and run: the body moves on, while a foot on the floor stays in its place.
#pragma once
#include <functional>
#include <vector>

#include "tools/figures/motions/Playing.h"

namespace tools::figures {

struct Step {
    int side;            // 0 left, 1 right
    float lift, land;    // seconds
};

struct Walk {
    float length = 1;
    float framesPerSecond = 60;
    bool loops = false;                         // stays in place, as if the floor moved
    std::function<Vector3(float)> way;          // the body's place at a time in seconds: x and z in centimetres, y is its turn in degrees
    std::vector<Step> steps;                    // in order of time; a loop repeats them
    PoseValues start = Standing();
    bool runs = false, carries = false;         // carries: the arms keep the pose of `start`
};

std::vector<PoseValues> Walked(const Walk& walk, const Manner& manner);

// A point of a smooth path, in seconds, centimetres and centimetres a second. Through() returns the place at any time.
struct Place {
    float time, at, speed;
};
float Through(const std::vector<Place>& places, float time);

// Lets a walk begin or end in the pose `rest`.
std::vector<PoseValues> JoinedToRest(std::vector<PoseValues> frames, const PoseValues& rest, bool isEnd, float framesPerSecond = FramesPerSecond);
// She comes in from the side and turns to the front, or turns to the side and goes out. `rest`: how she stands then, or stood before.
std::vector<PoseValues> Passing(const Manner& manner, const PoseValues& rest, bool isIn, bool isRight, bool runs);

}  // namespace tools::figures
