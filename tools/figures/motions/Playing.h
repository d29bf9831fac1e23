// Plays motions: computes how a figure is posed in each frame.
#pragma once
#include "tools/figures/poses/MotionBook.h"

namespace tools::figures {

constexpr float FramesPerSecond = 30;

// How a kind of idol moves. Played() adapts motions to this.
struct Manner {
    float size = 1;        // factor for the size of gestures
    float stance = 0;      // how much farther out each foot stands, in centimetres
    float inward = 0;      // how far knees and toes turn inward, roughly in degrees
    float tilt = 0, chest = 0;  // how far the head tilts, and the chest leans forward, in degrees
};
Manner MannerOf(std::string_view name);  // cute, cool, passion

std::vector<PoseValues> PlayedPlain(const Motion& motion);  // as the text tells
// Also breathes and shifts her weight, moves in her manner, and leads hands around head and body.
std::vector<PoseValues> Played(const Motion& motion, const Manner& manner);

}  // namespace tools::figures
