// Vectors and 2x2 matrices in double precision.
#pragma once
#include <array>
#include <string>

namespace Ovra::Live::TestDoubleVector {

struct Vector2d {
    double x = 0, y = 0;
};

struct Matrix2x2d {
    double a = 0, b = 0, c = 0, d = 0;  // rows: (a, b) and (c, d)

    static const Matrix2x2d zero, unit;

    void Set(double newA, double newB, double newC, double newD) { *this = {newA, newB, newC, newD}; }
    Matrix2x2d Clone() const { return *this; }
    double determinant() const { return a * d - b * c; }
    Matrix2x2d GetInv() const;                     // zero if the determinant is 0 or nearly 0
    double& operator[](std::array<int, 2> place);  // place: row and column, each 0 or 1; others throw
    bool Equals(const Matrix2x2d& other) const { return a == other.a && b == other.b && c == other.c && d == other.d; }  // without tolerance
    int GetHashCode() const;
    std::string ToString() const;

    // The matrix m for which m * before0 is after0 and m * before1 is after1.
    static Matrix2x2d CreateFromConversion(Vector2d before0, Vector2d before1, Vector2d after0, Vector2d after1);
};

constexpr Matrix2x2d operator*(const Matrix2x2d& m, double s) { return {m.a * s, m.b * s, m.c * s, m.d * s}; }
constexpr Matrix2x2d operator*(double s, const Matrix2x2d& m) { return m * s; }
constexpr Matrix2x2d operator*(const Matrix2x2d& m, const Matrix2x2d& n) {
    return {m.a * n.a + m.b * n.c, m.a * n.b + m.b * n.d, m.c * n.a + m.d * n.c, m.c * n.b + m.d * n.d};
}
constexpr Vector2d operator*(Vector2d v, const Matrix2x2d& m) { return {v.x * m.a + v.y * m.c, v.x * m.b + v.y * m.d}; }
constexpr Vector2d operator*(const Matrix2x2d& m, Vector2d v) { return {m.a * v.x + m.b * v.y, m.c * v.x + m.d * v.y}; }
bool operator==(const Matrix2x2d& m, const Matrix2x2d& n);  // differences below DoubleEpsilon are ignored

}  // namespace Ovra::Live::TestDoubleVector
