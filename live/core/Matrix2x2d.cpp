/*
 * Solves for and inverts 2x2 matrices through their determinants, and gives access by index, a
 * hash, text and a comparison with tolerance.
 */
#include "live/core/Matrix2x2d.h"

#include <bit>
#include <cmath>
#include <cstdint>
#include <stdexcept>

#include "engine/core/Format.h"
#include "session/UtilTervel.h"

namespace Ovra::Live::TestDoubleVector {

// Constant initialization lets the initializers of other static objects use both, in whatever
// order they run.
constexpr Matrix2x2d Matrix2x2d::zero{}, Matrix2x2d::unit{1, 0, 0, 1};

Matrix2x2d Matrix2x2d::GetInv() const {
    const double size = determinant();
    // (2, 0, 0, 4) has size 8 and gives (0.5, 0, 0, 0.25).
    return std::abs(size) < UtilTervel::DoubleEpsilon ? zero : Matrix2x2d{d / size, -b / size, -c / size, a / size};
}

double& Matrix2x2d::operator[](std::array<int, 2> place) {
    const auto [row, column] = place;
    // Any bit above the lowest means an index other than 0 or 1; this catches negative ones too.
    if ((row | column) & ~1) throw std::out_of_range("Invalid Matrix2x2d index!");
    return row ? (column ? d : c) : (column ? b : a);
}

int Matrix2x2d::GetHashCode() const {
    const auto mixed = [](double value, int shift) {
        // Exact bits count, so matrices that operator== takes as equal can differ in hash.
        const auto bits = std::bit_cast<uint64_t>(value);
        const auto hash = uint32_t(bits ^ bits >> 32);
        return hash << shift | hash >> shift;
    };
    return int(mixed(a, 0) ^ mixed(b, 8) ^ mixed(c, 16) ^ mixed(d, 24));
}

std::string Matrix2x2d::ToString() const { return Format("({0:F3}, {1:F3}, {2:F3}, {3:F3})", a, b, c, d); }

// Cramer's rule, one row per coordinate of the results. The before vectors must not be parallel or
// zero, as size would be 0. (1, 0), (1, 1) to (2, 0), (2, 3) has size 1 and gives (2, 0, 0, 3).
Matrix2x2d Matrix2x2d::CreateFromConversion(Vector2d before0, Vector2d before1, Vector2d after0, Vector2d after1) {
    const double size = before0.x * before1.y - before0.y * before1.x;
    return {(before1.y * after0.x - before0.y * after1.x) / size, (before0.x * after1.x - before1.x * after0.x) / size,
            (before1.y * after0.y - before0.y * after1.y) / size, (before0.x * after1.y - before1.x * after0.y) / size};
}

bool operator==(const Matrix2x2d& m, const Matrix2x2d& n) {
    // A NaN is near nothing, nor is an infinity near itself, since their difference is NaN.
    const auto near = [](double x, double y) { return std::abs(x - y) < UtilTervel::DoubleEpsilon; };
    return near(m.a, n.a) && near(m.b, n.b) && near(m.c, n.c) && near(m.d, n.d);
}

}  // namespace Ovra::Live::TestDoubleVector
