// The body under the clothes: one closed, smooth surface from neck to fingers and feet. Clothes are cut from this surface.
#pragma once
#include "tools/figures/Skeleton.h"
#include "tools/figures/Solid.h"

namespace Figures {

// Which part of the body a vertex belongs to, by the sign and size of what it carries:
//   along < 0              the trunk
//   0 <= along < 10        an arm, in metres from the shoulder (the wrist is at 0.432)
//   along >= 10            a leg, 10 + metres from the hip (the ankle is at 0.78)
constexpr float Leg = 10, Trunk = -1, Wrist = 0.432f;

// The program recolours it for idols with another skin.
constexpr Color UsualSkin{1, 231 / 255.0f, 223 / 255.0f};

// Leaves out vertices where the surface deviates from a plane by less than `seen` metres.
Solid MakeBody(float seen);
// How slim and full figures differ in hips and waist at that height.
void Widen(Vertex& vertex, float height);
// The trunk's radius at a height, by the angle from the front.
float TrunkRadius(float angle, float height);

}  // namespace Figures
