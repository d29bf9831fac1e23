// The body under the clothes: a smooth surface from the neck to fingers and feet. Clothes are cut from it.
#pragma once
#include "tools/figures/form/Skeleton.h"
#include "tools/figures/form/Solid.h"

namespace tools::figures {

// Vertex::along tells which part of the body a vertex belongs to:
//   along < 0              the trunk
//   0 <= along < 10        an arm, in metres from the shoulder (the wrist is at 0.432)
//   along >= 10            a leg, 10 + metres below the hip (the ankle is at 10.78)
constexpr float Leg = 10, Trunk = -1, Wrist = 0.432f;

constexpr float FootSize = 0.9f;       // factor for the length and width of feet and soles
constexpr float FootAside = 0.0615f;   // from the middle of the body to that of a foot

// The skin colour of all models. The program recolours it for idols with another skin.
constexpr Color UsualSkin{1, 231 / 255.0f, 223 / 255.0f};

// An edge is only subdivided if the smooth surface is more than `seen` metres away from it.
Solid MakeBody(float seen);
// The body with the colours of its skin: rosy joints, nails, and fine lines at collarbones, knees and shoulder blades.
Solid PaintedSkin(Solid body);
// Adds the changes of hips and waist to the vertex's offsets for slighter and fuller figures. height: metres above the floor.
void Widen(Vertex& vertex, float height);
// The trunk's radius at a height, in the direction that is `angle` radians from the front.
float TrunkRadius(float angle, float height);

}  // namespace tools::figures
