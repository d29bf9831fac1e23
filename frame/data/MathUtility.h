// Directions, angles in degrees and lines in space.
#pragma once
#include <array>

#include "engine/core/Maths.h"

namespace Ovra::MathUtility {

constexpr int square(int x) { return x * x; }
constexpr float square(float x) { return x * x; }
constexpr Vector3 Vector2toVector3(Vector2 xy, float z) { return {xy, z}; }
inline float calcDistanceXZ(Vector3 from, Vector3 to) { return Maths::Length(Vector2(to.x - from.x, to.z - from.z)); }

// Into -180..180 and 0..360, by one turn at most.
constexpr float snormDegree(float degree) { return degree > 180 ? degree - 360 : degree < -180 ? degree + 360 : degree; }
constexpr float unormDegree(float degree) { return degree > 360 ? degree - 360 : degree < 0 ? degree + 360 : degree; }

inline float calcDirection(Vector3 from, Vector3 to) {  // 0 along z, 90 along x
    return snormDegree(std::atan2(to.x - from.x, to.z - from.z) * Maths::ToDegrees);
}
inline float calcPinch(Vector3 from, Vector3 to, Vector3 up) {  // below 0 when it turns the other way about `up`
    const float angle = Maths::Angle(from, to);
    return Maths::Dot(Maths::Cross(from, to), up) < 0 ? -angle : angle;
}

// From the place of x between a0 and a1 to the same between b0 and b1.
constexpr float remap(float a0, float a1, float x, float b0, float b1) { return Maths::Lerp(b0, b1, Maths::InverseLerp(a0, a1, x)); }

// One step toward an angle: by a share of the way, but never less than min_diff, so that it arrives.
float lerpDegreeAsymptotic(float cur, float next, float rate, float min_diff);

// The points where two lines, each given by two of its points, come closest, and their parameters. False for parallels.
using Line = std::array<Vector3, 2>;
bool calcBridgeOfTwoLines(Line& bridge, std::array<float, 2>& param, const Line& line0, const Line& line1);

// The foot of the perpendicular from a point to the line p + param * v. False when there is no line.
bool calcPerpendicularToVector(Vector3& foot, float& param, Vector3 pnt, Vector3 p, Vector3 v);

}  // namespace Ovra::MathUtility
