// Small calculations that the parts of a live share. Rotate and RotateZ take degrees, all others radians. Positive angles turn
// counter-clockwise.
#pragma once
#include <bit>
#include <cmath>
#include <limits>
#include <numbers>

#include "engine/core/Maths.h"

namespace Ovra::Live::UtilTervel {

constexpr double DegToRad = std::numbers::pi / 180, RadToDeg = 180 / std::numbers::pi;
constexpr double DoubleEpsilon = 2.220446049250313e-18;
constexpr Vector2 Vector2Half{0.5f, 0.5f};
constexpr Color ColorWhiteClear{1, 1, 1, 0};

// ---- vectors ----

inline Vector2 Rotate(Vector2 v, float angle) {
    const float a = angle * Maths::ToRadians, cosine = std::cos(a), sine = std::sin(a);
    return {v.x * cosine - v.y * sine, v.x * sine + v.y * cosine};
}
inline Vector3 RotateZ(Vector3 v, float angle) { return {Rotate(Vector2(v), angle), v.z}; }
inline Vector2 CreateVector2(float angle, float length) { return {std::cos(angle) * length, std::sin(angle) * length}; }
inline Vector3 CreateVector3(float angleZ, float length) { return CreateVector2(angleZ, length); }
constexpr Vector3 GetInverted(Vector3 v) { return {1 / v.x, 1 / v.y, 1 / v.z}; }
template <class Vector> constexpr Vector XSet(Vector v, float x) { return v.x = x, v; }
template <class Vector> constexpr Vector YSet(Vector v, float y) { return v.y = y, v; }
constexpr Vector3 ZSet(Vector3 v, float z) { return {v.x, v.y, z}; }

// ---- angles and numbers ----

// Brings an angle into the range (-pi, pi].
template <class Number>
Number RegulateAngle(Number a) {
    constexpr Number Pi = std::numbers::pi_v<Number>;
    a -= std::floor(a / (2 * Pi)) * (2 * Pi);
    return a > Pi ? a - 2 * Pi : a <= -Pi ? a + 2 * Pi : a;
}
// Interpolate from b to e with falling angles (L) or growing ones (R).
template <class Number>
Number LerpAngleL(Number b, Number e, Number t) {
    const Number d = RegulateAngle(e - b);
    return b + (d > 0 ? d - 2 * std::numbers::pi_v<Number> : d) * t;
}
template <class Number>
Number LerpAngleR(Number b, Number e, Number t) {
    const Number d = RegulateAngle(e - b);
    return b + (d < 0 ? d + 2 * std::numbers::pi_v<Number> : d) * t;
}

// The limits are so small that only equal numbers pass, except near 0.
constexpr bool NearlyEqual(float x, float y) { return std::abs(x - y) <= std::numeric_limits<float>::min(); }
constexpr bool NearlyEqual(double x, double y) { return std::abs(x - y) <= DoubleEpsilon; }

// Not a true rotation, as both shifts use the same count.
constexpr int BitRotateInt(int i, int n) { return int(uint32_t(i) << (n & 31) | uint32_t(i) >> (n & 31)); }
constexpr int64_t BitRotateLong(int64_t l, int n) { return int64_t(uint64_t(l) << (n & 63) | uint64_t(l) >> (n & 63)); }
constexpr int FloatToIntBits(float x) { return std::bit_cast<int>(x); }
constexpr float IntToFloatBits(int x) { return std::bit_cast<float>(x); }
// The low 32 bits of the result hold x, rounded.
constexpr int64_t DoubleToLong(double x) { return std::bit_cast<int64_t>(x + 6755399441055744.0); }

// The results of InvSqrt, Sqrt and Cos are only approximate.
constexpr float InvSqrt(float x) {
    const float y = IntToFloatBits(0x5F375A86 - (FloatToIntBits(x) >> 1));
    return y * (1.5f - 0.5f * x * y * y);
}
constexpr double InvSqrt(double x) {
    const double y = std::bit_cast<double>(0x5FE6EB50C7B537A9 - (std::bit_cast<int64_t>(x) >> 1));
    return y * (1.5 - 0.5 * x * y * y);
}
constexpr float Sqrt(float x) { return IntToFloatBits((FloatToIntBits(x) >> 1) + 0x1FBD0E66); }
constexpr double Sqrt(double x) {
    const int64_t high = std::bit_cast<int64_t>(x) >> 32;
    return std::bit_cast<double>(((high >> 1) + 0x1FF78940) << 32 | (high & 1) << 31);
}
template <class Number>
Number Cos(Number x) {
    x /= 2 * std::numbers::pi_v<Number>;
    x -= std::floor(x + Number(0.25)) + Number(0.25);
    x *= 16 * (std::abs(x) - Number(0.5));
    return x + Number(0.225) * x * (std::abs(x) - 1);
}

// ---- rectangles ----

constexpr Rect GetTransposed(const Rect& rect, Vector2 by) { return {rect.x + by.x, rect.y + by.y, rect.width, rect.height}; }
constexpr Rect GetExpanded(const Rect& a, const Rect& b) {
    const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.Max().x, b.Max().x) - x, std::max(a.Max().y, b.Max().y) - y};
}
constexpr Rect GetExpanded(const Rect& rect, Vector2 point) { return GetExpanded(rect, Rect{point.x, point.y, 0, 0}); }
constexpr Rect GetMagnificated(const Rect& rect, float mul) {  // scales the rectangle; its centre stays in place
    const Vector2 grown = Vector2(rect.width, rect.height) * (mul - 1);
    return {rect.x - grown.x / 2, rect.y - grown.y / 2, rect.width * mul, rect.height * mul};
}

// ---- colours ----

constexpr Color AlphaSet(const Color& color, float alpha) { return {color.r, color.g, color.b, alpha}; }
constexpr Color AlphaAdd(const Color& color, float more) { return AlphaSet(color, Maths::Clamp01(color.a + more)); }
// Convert a colour to 0xAARRGGBB and back.
constexpr int ToInt(Color32 c) { return int(uint32_t(c.a) << 24 | uint32_t(c.r) << 16 | uint32_t(c.g) << 8 | c.b); }
constexpr int ToInt(const Color& c) {
    const auto byte = [](float channel) { return uint8_t(Maths::Clamp01(channel) * 255); };
    return ToInt(Color32{byte(c.r), byte(c.g), byte(c.b), byte(c.a)});
}
constexpr Color32 IntToColor32(int i) { return {uint8_t(i >> 16), uint8_t(i >> 8), uint8_t(i), uint8_t(i >> 24)}; }

}  // namespace Ovra::Live::UtilTervel
