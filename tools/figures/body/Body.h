// The body under the clothes: a smooth surface from the neck to fingers and feet. Clothes are cut from it.
#pragma once
#include "tools/figures/form/Skeleton.h"
#include "tools/figures/form/Solid.h"

namespace tools::figures {

// Vertex::onBody tells where on the body a vertex is: OnTrunk, AtShoulder + metres down the arm, or AtHip + metres down the leg. Vertices
// between two parts have a blend of both, so read it with the functions below.
constexpr float OnTrunk = -1, AtShoulder = 0, AtHip = 10;
constexpr float Wrist = ArmJoints::Wrist, Knuckles = Wrist + 0.1f;  // metres from the shoulder. The values of all fingers begin at Knuckles

inline bool IsTrunk(const Vertex& v) { return v.onBody <= -0.5f; }
// Near the hips, the blend can have an arm's values, so the position tells arms from legs.
inline bool IsLeg(const Vertex& v) { return !IsTrunk(v) && v.at.y < 0.95f && std::abs(v.at.x) < 0.2f; }
inline bool IsArm(const Vertex& v) { return !IsTrunk(v) && !IsLeg(v); }
inline float DownArm(const Vertex& v) { return v.onBody - AtShoulder; }  // metres; below 0 on the trunk
inline float DownLeg(const Vertex& v) { return v.onBody - AtHip; }

constexpr float FootSize = 0.9f;      // factor for the length and width of feet and soles
constexpr float FootAside = 0.0615f;  // from the middle of the body to that of a foot

// The skin colour of all models. The program recolours it for idols with another skin.
constexpr Color UsualSkin{1, 231 / 255.0f, 223 / 255.0f};

// An edge is only subdivided if the smooth surface is more than `seen` metres away from it.
Solid MakeBody(float seen);
// The trunk's radius at a height, in the direction that is `angle` radians from the front.
float TrunkRadius(float angle, float height);

// ---- BodyShape.cpp: the form of trunk, neck, arms and legs, without hands and feet ----

enum class BodyForm { Trunk, Arm, Leg };  // the trunk includes the neck and both legs
// The place where a ray from inside one of these forms leaves it.
Vector3 RayExit(BodyForm form, Vector3 from, Vector3 direction);
// About how far a place is outside the body at rest, in metres; below 0, it is inside.
float DistanceToBody(Vector3 at);
Vector3 NearestOnBody(Vector3 at);  // the nearest place on its surface

// ---- Builds.cpp: the offsets of vertices for slight and soft figures ----

// For a vertex of the trunk, or of what hangs around it. It moves as the trunk does at this height above the floor; share: how far
void Widen(Vertex& vertex, float height, float share = 1);
void WidenLimb(Vertex& vertex);  // for one of an arm or a leg

// ---- Hands.cpp ----

void AddHand(Solid& body, int side, std::vector<int> wrist);  // wrist: the arm's last ring
Solid MakeNails();

// ---- Skin.cpp ----

// The body with its colours, nails, and fine lines at collarbones, knees and shoulder blades.
Solid PaintedSkin(Solid body);

}  // namespace tools::figures
