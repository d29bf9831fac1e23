// Plays motions: computes how a figure is posed in each frame.
#pragma once
#include "tools/figures/poses/MotionBook.h"

namespace tools::figures {

constexpr float FramesPerSecond = 30;  // of played motions

// What a clip is made of: how the figure is posed in each frame. A loop's last frame is like the first one.
struct Frames {
    std::vector<PoseValues> poses;
    float perSecond = FramesPerSecond;
    bool loops = false;
};

// How a kind of idol moves. Played() adapts motions to this.
struct Manner {
    float size = 1;    // factor for the size of gestures
    float stance = 0;  // how much farther out each foot stands, in centimetres
    float inward = 0;  // how far knees and toes turn inward, roughly in degrees
    float tilt = 0;    // of the head, in degrees
    float chest = 0;   // how far it leans forward, in degrees
};
Manner MannerOf(std::string_view name);  // cute, cool, passion

// Steps.cpp: a foot on the floor stays there until it steps to its next place, and the hips follow the feet.
void TakeSteps(std::vector<PoseValues>& frames, const Motion& motion);

std::vector<PoseValues> PlayedPlain(const Motion& motion);  // as the text tells
// Also breathes and shifts her weight, moves in her manner, and leads hands around head and body.
std::vector<PoseValues> Played(const Motion& motion, const Manner& manner);

}  // namespace tools::figures
