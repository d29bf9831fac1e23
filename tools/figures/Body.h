// The body under the clothes: one closed, smooth surface from the neck to fingers and feet. Clothes are cut from it.
#pragma once
#include "tools/figures/Skeleton.h"
#include "tools/figures/Solid.h"

namespace Figures {

// Which part of the body a vertex belongs to, by the sign and size of what it carries:
//   along < 0              the trunk
//   0 <= along < 10        an arm, in metres from the shoulder (the wrist is at 0.432)
//   along >= 10            a leg, 10 + metres from the hip (the ankle is at 0.78)
constexpr float Leg = 10, Trunk = -1, Wrist = 0.432f;

// Who has another skin gets it when she is set up.
constexpr Color UsualSkin{1, 231 / 255.0f, 223 / 255.0f};

// Where it bends less than may be seen, in metres, it has fewer corners.
Solid MakeBody(float seen);
// What slighter and fuller figures have of hips and waist at a height.
void Widen(Vertex& vertex, float height);
// How far the trunk reaches at a height, by the angle from the front.
float TrunkRadius(float angle, float height);

}  // namespace Figures
