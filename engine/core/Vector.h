// Types for vectors, rotations, colours, rectangles and matrices. Maths.h has the functions for them.
#pragma once
#include <cstdint>

// Arithmetic works component by component, so the product of two vectors is neither a dot nor a
// cross product: (2, 3) * (4, 5) gives (8, 15). The compound operators are built on the plain
// ones, so a change to + also changes +=.
struct Vector2 {
    float x = 0, y = 0;
    constexpr Vector2() = default;
    constexpr Vector2(float x, float y) : x(x), y(y) {}
    // Compares exactly, without a tolerance: results of different calculations may differ in the
    // last bit, and a NaN component makes a vector unequal even to itself.
    constexpr bool operator==(const Vector2&) const = default;
    constexpr Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2 operator*(float s) const { return {x * s, y * s}; }
    constexpr Vector2 operator*(Vector2 o) const { return {x * o.x, y * o.y}; }
    // Zero isn't checked for, so the caller must rule it out where the result has to be finite.
    constexpr Vector2 operator/(float s) const { return {x / s, y / s}; }
    constexpr Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    constexpr Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    constexpr Vector2& operator*=(float s) { return *this = *this * s; }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;
    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Implicit, so a Vector2 can be given where a Vector3 is expected and lands at z = 0. The way
    // back is explicit because it drops z.
    constexpr Vector3(Vector2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    constexpr explicit operator Vector2() const { return {x, y}; }
    constexpr bool operator==(const Vector3&) const = default;
    constexpr Vector3 operator+(Vector3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vector3 operator-(Vector3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3 operator*(float s) const { return {x * s, y * s, z * s}; }
    constexpr Vector3 operator*(Vector3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    constexpr Vector3 operator/(float s) const { return {x / s, y / s, z / s}; }
    constexpr Vector3& operator+=(Vector3 o) { return *this = *this + o; }
    constexpr Vector3& operator-=(Vector3 o) { return *this = *this - o; }
    constexpr Vector3& operator*=(float s) { return *this = *this * s; }
};

// An aggregate without constructors: {1, 2} sets x and y and leaves z and w at 0.
struct Vector4 {
    float x = 0, y = 0, z = 0, w = 0;
    constexpr bool operator==(const Vector4&) const = default;
};

struct IntVector2 {
    int x = 0, y = 0;
    constexpr bool operator==(const IntVector2&) const = default;
};

// A rotation. The product a * b rotates by b first, then by a.
struct Quaternion {
    // w = 1 with the rest 0 is the identity, so a default Quaternion doesn't rotate.
    float x = 0, y = 0, z = 0, w = 1;
    constexpr bool operator==(const Quaternion&) const = default;
};

// r, g, b and a are usually 0..1. Other values are allowed; ToColor32 clamps them.
struct Color {
    float r = 0, g = 0, b = 0, a = 0;
    // Gives transparent black, as a stays 0, whereas the constructor with three numbers gives an
    // opaque colour.
    constexpr Color() = default;
    constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
    constexpr bool operator==(const Color&) const = default;
    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    // Scales a together with the colour: half of an opaque white is (0.5, 0.5, 0.5, 0.5).
    constexpr Color operator*(float s) const { return {r * s, g * s, b * s, a * s}; }
    constexpr Color operator+(const Color& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
};

struct Color32 {
    uint8_t r = 0, g = 0, b = 0, a = 0;
    constexpr bool operator==(const Color32&) const = default;
};

// An axis-aligned rectangle. x and y are its smallest coordinates.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    constexpr bool operator==(const Rect&) const = default;
    constexpr Vector2 Min() const { return {x, y}; }
    constexpr Vector2 Max() const { return {x + width, y + height}; }
    constexpr Vector2 Centre() const { return {x + width / 2, y + height / 2}; }
    // The lower edges belong to the rectangle, the upper ones don't: with x = 0 and width = 10, 0
    // is inside and 10 is not. Rectangles side by side therefore don't both claim a point on their
    // common edge, and one without width or height contains nothing.
    constexpr bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
};

// A 4x4 matrix for column vectors, stored column by column.
struct Matrix {
    // The identity. Each group of four numbers is a column, so a translation is in m[12], m[13]
    // and m[14].
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
    constexpr bool operator==(const Matrix&) const = default;
    // Row 0 of column 3 is m[3 * 4 + 0] = m[12]. Both indices must be 0..3; they aren't checked.
    constexpr float& At(int row, int column) { return m[column * 4 + row]; }
    constexpr float At(int row, int column) const { return m[column * 4 + row]; }
};
