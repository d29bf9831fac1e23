// Directions, angles in degrees and lines in space.
#pragma once
#include <array>

#include "engine/core/Maths.h"

namespace Ovra::MathUtility {

constexpr int square(int x) { return x * x; }
constexpr float square(float x) { return x * x; }
constexpr Vector3 Vector2toVector3(Vector2 xy, float z) { return {xy, z}; }
inline float calcDistanceXZ(Vector3 from, Vector3 to) { return Maths::Length(Vector2(to.x - from.x, to.z - from.z)); }

// Bring an angle into the range -180 to 180, or 0 to 360, by adding or subtracting 360 once at most.
constexpr float snormDegree(float degree) { return degree > 180 ? degree - 360 : degree < -180 ? degree + 360 : degree; }
constexpr float unormDegree(float degree) { return degree > 360 ? degree - 360 : degree < 0 ? degree + 360 : degree; }

inline float calcDirection(Vector3 from, Vector3 to) {  // 0 is along z, 90 along x
    return snormDegree(std::atan2(to.x - from.x, to.z - from.z) * Maths::ToDegrees);
}
inline float calcPinch(Vector3 from, Vector3 to, Vector3 up) {  // the angle between them; negative if their cross product points away from `up`
    const float angle = Maths::Angle(from, to);
    return Maths::Dot(Maths::Cross(from, to), up) < 0 ? -angle : angle;
}

// Maps x from the range a0..a1 to the range b0..b1. Outside, x counts as the nearer end.
constexpr float remap(float a0, float a1, float x, float b0, float b1) { return Maths::Lerp(b0, b1, Maths::InverseLerp(a0, a1, x)); }

// Turns `cur` toward `next` by the share `rate` of the difference, but at least by min_diff. Returns `cur` if they differ by less.
float lerpDegreeAsymptotic(float cur, float next, float rate, float min_diff);

// Finds the points at which two lines come closest, and their parameters: 0 is line[0], 1 is line[1]. False for parallel lines.
using Line = std::array<Vector3, 2>;
bool calcBridgeOfTwoLines(Line& bridge, std::array<float, 2>& param, const Line& line0, const Line& line1);

// Finds the foot of the perpendicular from a point to the line p + param * v. False if v is zero.
bool calcPerpendicularToVector(Vector3& foot, float& param, Vector3 pnt, Vector3 p, Vector3 v);

}  // namespace Ovra::MathUtility
