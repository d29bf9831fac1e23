// Makes figures walk and run: the body moves on, while a foot on the floor stays in its place.
#pragma once
#include <functional>
#include <vector>

#include "tools/figures/motions/Playing.h"

namespace tools::figures {

struct Step {
    int side;          // Dials::Left or Right
    float lift, land;  // seconds
};

struct Walk {
    float length = 1;  // seconds
    float framesPerSecond = 60;
    bool loops = false;                  // she stays in place, as if the floor moved
    std::function<Vector3(float)> path;  // the body's place at a time in seconds: x and z in centimetres, y is its turn in degrees
    std::vector<Step> steps;             // in order of time; a loop repeats them
    PoseValues start = Standing();
    bool runs = false;
    bool carries = false;  // the arms keep the pose of `start`
};
Frames Walked(const Walk& walk, const Manner& manner);

// A point of a smooth path, in seconds, centimetres and centimetres a second. Through() returns the place at any time.
struct PathPoint {
    float time, at, speed;
};
float Through(const std::vector<PathPoint>& points, float time);

enum class Joint { Begin, End };
Frames JoinedToRest(Frames frames, const PoseValues& rest, Joint joint);  // lets a walk begin or end in the pose `rest`

// She comes in from the side and turns to the front, or turns to the side and goes out.
struct Passage {
    bool isIn, isRight;  // isRight: on the viewer's right
    bool runs = false;
    float distance = 170;  // centimetres
};
Frames Passing(const Passage& passage, const Manner& manner, const PoseValues& rest);  // rest: how she stands in front

}  // namespace tools::figures
