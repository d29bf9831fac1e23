// Functions on numbers, vectors, rotations, colours and matrices. Single precision throughout. x is right, y up,
// z ahead; angles are degrees; interpolation clamps its weight to 0..1.
#pragma once
#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/Vector.h"

// Products of rotations and of matrices: the left one acts last.
constexpr Quaternion operator*(const Quaternion& a, const Quaternion& b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}
constexpr Vector3 operator*(const Quaternion& q, Vector3 v) {
    const Vector3 t{2 * (q.y * v.z - q.z * v.y), 2 * (q.z * v.x - q.x * v.z), 2 * (q.x * v.y - q.y * v.x)};
    return {v.x + q.w * t.x + q.y * t.z - q.z * t.y, v.y + q.w * t.y + q.z * t.x - q.x * t.z, v.z + q.w * t.z + q.x * t.y - q.y * t.x};
}
constexpr Matrix operator*(const Matrix& a, const Matrix& b) {
    Matrix out;
    for (int c = 0; c < 16; c += 4)
        for (int r = 0; r < 4; ++r) out.m[c + r] = a.m[r] * b.m[c] + a.m[4 + r] * b.m[c + 1] + a.m[8 + r] * b.m[c + 2] + a.m[12 + r] * b.m[c + 3];
    return out;
}

namespace Maths {

constexpr float Pi = 3.14159265f;
constexpr float ToRadians = 0.0174532925f;
constexpr float ToDegrees = 57.2957795f;

// Numbers

constexpr float Clamp01(float value) { return value < 0 ? 0 : value > 1 ? 1 : value; }
constexpr float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
// Where value lies between a and b, 0..1; 0 when a equals b.
constexpr float InverseLerp(float a, float b, float value) { return a == b ? 0 : Clamp01((value - a) / (b - a)); }
// Adds or subtracts `length` until the value is in 0..length.
inline float Wrap(float value, float length) { return std::clamp(value - std::floor(value / length) * length, 0.0f, length); }
// The shortest way from one angle to another, -180..180.
inline float DeltaAngle(float from, float to) {
    const float delta = Wrap(to - from, 360);
    return delta > 180 ? delta - 360 : delta;
}
inline float LerpAngle(float a, float b, float t) { return a + DeltaAngle(a, b) * Clamp01(t); }
inline float Round(float value) { return std::nearbyint(value); }  // halves go to the nearest even number
// Moves a value toward a target without overshooting. It follows a moving target `time` seconds late. Keep `speed` for the next call.
float SmoothDamp(float current, float target, float& speed, float time, float delta);

// Vectors

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vector3 Cross(Vector3 a, Vector3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float Length(Vector2 v) { return std::sqrt(Dot(v, v)); }
inline float Length(Vector3 v) { return std::sqrt(Dot(v, v)); }
inline float Distance(Vector2 a, Vector2 b) { return Length(b - a); }
inline float Distance(Vector3 a, Vector3 b) { return Length(b - a); }
// Scales a vector to length 1. A vector of length 1e-5 or less becomes zero.
template <class Vector>
Vector Normalize(Vector v) {
    const float length = Length(v);
    return length > 1e-5f ? v / length : Vector();
}
constexpr Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * Clamp01(t); }
constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * Clamp01(t); }
// The angle between two vectors, 0..180; 0 when one of the vectors is zero.
inline float Angle(Vector3 a, Vector3 b) { return std::atan2(Length(Cross(a, b)), Dot(a, b)) * ToDegrees; }
// Turns `from` toward `to`, by `degrees` at most. The result has the length of `from`.
Vector3 TurnToward(Vector3 from, Vector3 to, float degrees);

// Rotations

constexpr Quaternion Inverse(const Quaternion& q) { return {-q.x, -q.y, -q.z, q.w}; }
constexpr float Dot(const Quaternion& a, const Quaternion& b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
inline Quaternion Normalize(const Quaternion& q) {
    const float length = std::sqrt(Dot(q, q));
    return length > 0 ? Quaternion{q.x / length, q.y / length, q.z / length, q.w / length} : Quaternion();
}
// Turns about z first, then x, then y. A positive x looks down.
Quaternion Euler(float x, float y, float z);
inline Quaternion Euler(Vector3 degrees) { return Euler(degrees.x, degrees.y, degrees.z); }
Vector3 EulerAngles(const Quaternion& rotation);  // each 0..360
Quaternion AngleAxis(float degrees, Vector3 axis);
// The shortest turn from one direction to another, whatever their lengths.
Quaternion Arc(Vector3 from, Vector3 to);
// Turns z to `ahead`, and y as near to `up` as that allows.
Quaternion LookRotation(Vector3 ahead, Vector3 up = {0, 1, 0});
float Angle(const Quaternion& a, const Quaternion& b);
// Lerp and Slerp take the shorter of the two possible turns.
Quaternion Lerp(const Quaternion& a, const Quaternion& b, float t);
Quaternion Slerp(const Quaternion& a, const Quaternion& b, float t);

// Colours

constexpr Color Lerp(const Color& a, const Color& b, float t) {
    t = Clamp01(t);
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}
Color HueToRgb(float hue, float saturation, float value);  // hue 0..1 is the whole colour circle; opaque
Color32 ToColor32(const Color& color);
constexpr Color ToColor(Color32 c) { return {c.r / 255.0f, c.g / 255.0f, c.b / 255.0f, c.a / 255.0f}; }

// Matrices

Matrix Transform(Vector3 position, const Quaternion& rotation, Vector3 scale);  // scales first, moves last
constexpr Matrix Translation(Vector3 by) { return {{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, by.x, by.y, by.z, 1}}; }
constexpr Matrix Scaling(Vector3 by) { return {{by.x, 0, 0, 0, 0, by.y, 0, 0, 0, 0, by.z, 0, 0, 0, 0, 1}}; }
inline Matrix Rotation(const Quaternion& rotation) { return Transform({}, rotation, {1, 1, 1}); }
Matrix Inverse(const Matrix& matrix);  // all zeros when the matrix has no inverse

// Transforms a point or a direction by a matrix without perspective.
constexpr Vector3 Point(const Matrix& a, Vector3 p) {
    return {a.m[0] * p.x + a.m[4] * p.y + a.m[8] * p.z + a.m[12], a.m[1] * p.x + a.m[5] * p.y + a.m[9] * p.z + a.m[13],
            a.m[2] * p.x + a.m[6] * p.y + a.m[10] * p.z + a.m[14]};
}
constexpr Vector3 Direction(const Matrix& a, Vector3 d) {
    return {a.m[0] * d.x + a.m[4] * d.y + a.m[8] * d.z, a.m[1] * d.x + a.m[5] * d.y + a.m[9] * d.z, a.m[2] * d.x + a.m[6] * d.y + a.m[10] * d.z};
}
// Transforms a point by any matrix, then divides the result by its fourth coordinate.
constexpr Vector3 Project(const Matrix& a, Vector3 p) { return Point(a, p) / (a.m[3] * p.x + a.m[7] * p.y + a.m[11] * p.z + a.m[15]); }

// From camera space (the camera looks along z) to clip space: -1..1 on each axis after the division by w, with the near plane at z = -1.
Matrix Perspective(float verticalDegrees, float aspect, float near, float far);
Matrix Orthographic(float left, float right, float bottom, float top, float near, float far);

}  // namespace Maths
