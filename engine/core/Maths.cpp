#include "engine/core/Maths.h"

namespace {
// Scales a vector to length 1, however short it is. Zero stays zero.
Vector3 Unit(Vector3 v) {
    const float largest = std::max({std::abs(v.x), std::abs(v.y), std::abs(v.z)});
    if (largest == 0) return {};
    v = v / largest;
    return v / Maths::Length(v);
}

// A unit vector perpendicular to the given one. For (0, 0, 1) it is (0, 1, 0), so a turn from forward to backward goes around the y axis.
Vector3 Perpendicular(Vector3 unit) {
    const Vector3 other = std::abs(unit.x) < 0.7f ? Vector3(1, 0, 0) : Vector3(0, 1, 0);
    return Unit(Maths::Cross(unit, other));
}

Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z) {
    // Four times the square of each component. The result is computed from the largest, which is the most precise.
    const float w4 = 1 + x.x + y.y + z.z, x4 = 1 + x.x - y.y - z.z;
    const float y4 = 1 - x.x + y.y - z.z, z4 = 1 - x.x - y.y + z.z;
    Quaternion q;
    if (w4 >= x4 && w4 >= y4 && w4 >= z4) q = {y.z - z.y, z.x - x.z, x.y - y.x, w4};
    else if (x4 >= y4 && x4 >= z4) q = {x4, x.y + y.x, z.x + x.z, y.z - z.y};
    else if (y4 >= z4) q = {x.y + y.x, y4, y.z + z.y, z.x - x.z};
    else q = {z.x + x.z, y.z + z.y, z4, x.y - y.x};
    return Maths::Normalize(q);
}

// Brings an angle into 0..360. A tiny negative angle gives 0, not 360.
float Positive(float degrees) {
    if (degrees < 0) degrees += 360;
    return degrees >= 360 ? 0 : degrees;
}

constexpr Quaternion Sum(const Quaternion& a, float wa, const Quaternion& b, float wb) {
    return {a.x * wa + b.x * wb, a.y * wa + b.y * wb, a.z * wa + b.z * wb, a.w * wa + b.w * wb};
}
}  // namespace

namespace Maths {

float SmoothDamp(float current, float target, float& speed, float time, float delta) {
    if (delta <= 0) return current;
    // A critically damped spring, solved exactly, so the result doesn't depend on the frame rate.
    const float omega = 2 / std::max(time, 0.0001f);
    const float decay = std::exp(-omega * delta);
    const float distance = current - target;
    const float pull = speed + omega * distance;
    const float next = (distance + pull * delta) * decay;
    if (distance * next < 0) {  // past the target: stay on it
        speed = 0;
        return target;
    }
    speed = (speed - omega * pull * delta) * decay;
    return target + next;
}

Vector3 TurnToward(Vector3 from, Vector3 to, float degrees) {
    const float angle = Angle(from, to);
    if (angle == 0) return from;
    const Vector3 cross = Cross(from, to);
    // Opposite directions don't define an axis.
    const Vector3 axis = angle < 179.99f ? Unit(cross) : Perpendicular(Unit(from));
    return AngleAxis(std::min(degrees, angle), axis) * from;
}

Quaternion Euler(float x, float y, float z) {
    x *= ToRadians / 2, y *= ToRadians / 2, z *= ToRadians / 2;
    const float sx = std::sin(x), cx = std::cos(x), sy = std::sin(y), cy = std::cos(y), sz = std::sin(z), cz = std::cos(z);
    return {cy * sx * cz + sy * cx * sz, sy * cx * cz - cy * sx * sz, cy * cx * sz - sy * sx * cz, cy * cx * cz + sy * sx * sz};
}

Vector3 EulerAngles(const Quaternion& rotation) {
    const Quaternion q = Normalize(rotation);
    const Vector3 right = q * Vector3(1, 0, 0), up = q * Vector3(0, 1, 0), ahead = q * Vector3(0, 0, 1);
    const float level = std::sqrt(right.y * right.y + up.y * up.y);
    const float x = std::atan2(-ahead.y, level) * ToDegrees;
    // When the direction is straight up or down, y and z turn about the same axis, so y gets the whole turn.
    if (level < 1e-5f) return {Positive(x), Positive(std::atan2(-right.z, right.x) * ToDegrees), 0};
    return {Positive(x), Positive(std::atan2(ahead.x, ahead.z) * ToDegrees), Positive(std::atan2(right.y, up.y) * ToDegrees)};
}

Quaternion AngleAxis(float degrees, Vector3 axis) {
    axis = Unit(axis) * std::sin(degrees * ToRadians / 2);
    if (axis == Vector3()) return {};
    return {axis.x, axis.y, axis.z, std::cos(degrees * ToRadians / 2)};
}

Quaternion Arc(Vector3 from, Vector3 to) {
    from = Unit(from), to = Unit(to);
    if (from == Vector3() || to == Vector3()) return {};
    const float twoCos = Length(from + to);  // twice the cosine of half the angle between them
    if (twoCos < 1e-6f) {
        const Vector3 axis = Perpendicular(from);
        return {axis.x, axis.y, axis.z, 0};
    }
    const Vector3 sine = Cross(from, to) / twoCos;
    return Normalize({sine.x, sine.y, sine.z, twoCos / 2});
}

Quaternion LookRotation(Vector3 ahead, Vector3 up) {
    const Vector3 z = Unit(ahead);
    if (z == Vector3()) return {};
    const Vector3 side = Cross(Unit(up), z);
    if (Length(side) < 1e-5f) return Arc({0, 0, 1}, z);
    const Vector3 x = Unit(side);
    return FromAxes(x, Cross(z, x), z);
}

float Angle(const Quaternion& a, const Quaternion& b) {
    const Quaternion way = Inverse(a) * b;
    return 2 * std::atan2(Length(Vector3(way.x, way.y, way.z)), std::abs(way.w)) * ToDegrees;
}

Quaternion Lerp(const Quaternion& a, const Quaternion& b, float t) {
    t = Clamp01(t);
    return Normalize(Sum(a, 1 - t, b, Dot(a, b) < 0 ? -t : t));
}

Quaternion Slerp(const Quaternion& a, const Quaternion& b, float t) {
    const float dot = Dot(a, b), cosine = std::abs(dot);
    if (cosine > 0.9995f) return Lerp(a, b, t);  // close enough for linear interpolation
    t = Clamp01(t);
    const float angle = std::acos(cosine), sine = std::sin(angle);
    const float weight = std::sin(t * angle) / sine;
    return Sum(a, std::sin((1 - t) * angle) / sine, b, dot < 0 ? -weight : weight);
}

Color HueToRgb(float hue, float saturation, float value) {
    const auto part = [&](float shift) {
        const float place = Wrap(hue * 6 + shift, 6);  // the hue, counted from this component's pure colour, in sixths of the circle
        return value * (1 - saturation * (1 - Clamp01(std::abs(place - 3) - 1)));
    };
    return {part(0), part(4), part(2), 1};
}

Color32 ToColor32(const Color& color) {
    const auto byte = [](float part) { return static_cast<uint8_t>(Round(Clamp01(part) * 255)); };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

Matrix Transform(Vector3 position, const Quaternion& q, Vector3 scale) {
    const float xx = 2 * q.x * q.x, yy = 2 * q.y * q.y, zz = 2 * q.z * q.z;
    const float xy = 2 * q.x * q.y, xz = 2 * q.x * q.z, yz = 2 * q.y * q.z;
    const float wx = 2 * q.w * q.x, wy = 2 * q.w * q.y, wz = 2 * q.w * q.z;
    // clang-format off
    return {{(1 - yy - zz) * scale.x, (xy + wz) * scale.x, (xz - wy) * scale.x, 0,
             (xy - wz) * scale.y, (1 - xx - zz) * scale.y, (yz + wx) * scale.y, 0,
             (xz + wy) * scale.z, (yz - wx) * scale.z, (1 - xx - yy) * scale.z, 0,
             position.x, position.y, position.z, 1}};
    // clang-format on
}

Matrix Inverse(const Matrix& matrix) {
    const float* m = matrix.m;
    // Determinants of the 2x2 blocks of the first two and the last two columns.
    const float a0 = m[0] * m[5] - m[1] * m[4], a1 = m[0] * m[6] - m[2] * m[4], a2 = m[0] * m[7] - m[3] * m[4];
    const float a3 = m[1] * m[6] - m[2] * m[5], a4 = m[1] * m[7] - m[3] * m[5], a5 = m[2] * m[7] - m[3] * m[6];
    const float b0 = m[8] * m[13] - m[9] * m[12], b1 = m[8] * m[14] - m[10] * m[12], b2 = m[8] * m[15] - m[11] * m[12];
    const float b3 = m[9] * m[14] - m[10] * m[13], b4 = m[9] * m[15] - m[11] * m[13], b5 = m[10] * m[15] - m[11] * m[14];
    const float determinant = a0 * b5 - a1 * b4 + a2 * b3 + a3 * b2 - a4 * b1 + a5 * b0;
    const float d = 1 / determinant;
    if (determinant == 0 || !std::isfinite(d)) return {{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}};
    return {{(m[5] * b5 - m[6] * b4 + m[7] * b3) * d, (-m[1] * b5 + m[2] * b4 - m[3] * b3) * d, (m[13] * a5 - m[14] * a4 + m[15] * a3) * d,
             (-m[9] * a5 + m[10] * a4 - m[11] * a3) * d, (-m[4] * b5 + m[6] * b2 - m[7] * b1) * d, (m[0] * b5 - m[2] * b2 + m[3] * b1) * d,
             (-m[12] * a5 + m[14] * a2 - m[15] * a1) * d, (m[8] * a5 - m[10] * a2 + m[11] * a1) * d, (m[4] * b4 - m[5] * b2 + m[7] * b0) * d,
             (-m[0] * b4 + m[1] * b2 - m[3] * b0) * d, (m[12] * a4 - m[13] * a2 + m[15] * a0) * d, (-m[8] * a4 + m[9] * a2 - m[11] * a0) * d,
             (-m[4] * b3 + m[5] * b1 - m[6] * b0) * d, (m[0] * b3 - m[1] * b1 + m[2] * b0) * d, (-m[12] * a3 + m[13] * a1 - m[14] * a0) * d,
             (m[8] * a3 - m[9] * a1 + m[10] * a0) * d}};
}

Matrix Perspective(float verticalDegrees, float aspect, float near, float far) {
    const float scale = 1 / std::tan(verticalDegrees * ToRadians / 2), depth = far - near;
    return {{scale / aspect, 0, 0, 0, 0, scale, 0, 0, 0, 0, (far + near) / depth, 1, 0, 0, -2 * far * near / depth, 0}};
}

Matrix Orthographic(float left, float right, float bottom, float top, float near, float far) {
    const float width = right - left, height = top - bottom, depth = far - near;
    // clang-format off
    return {{2 / width, 0, 0, 0, 0, 2 / height, 0, 0, 0, 0, 2 / depth, 0,
             -(right + left) / width, -(top + bottom) / height, -(far + near) / depth, 1}};
    // clang-format on
}

}  // namespace Maths
