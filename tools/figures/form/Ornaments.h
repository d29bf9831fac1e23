// Small things to wear, such as bows and flowers. A Spot has a thing's place, its outward and upward directions, and its bone weights.
#pragma once
#include <functional>

#include "tools/figures/form/Solid.h"

namespace tools::figures {

struct Spot {
    Vector3 at, out, up{0, 1, 0};
    Weights weights;
    Vector3 slight, full;  // offsets of what is there on slighter and fuller figures

    Vector3 Side() const { return Maths::Normalize(Maths::Cross(up, out)); }
    Vector3 Top() const { return Maths::Cross(out, Side()); }
    Vector3 On(float side, float top, float outward) const { return at + Side() * side + Top() * top + out * outward; }
};

// A direction, in degrees. around: 0 ahead, 90 to her right; up: 0 level, 90 straight up.
inline Vector3 DirectionAt(float around, float up) {
    const float a = around * Maths::ToRadians, e = up * Maths::ToRadians;
    return {std::sin(a) * std::cos(e), std::sin(e), std::cos(a) * std::cos(e)};
}

// How the ends of a bow hang. `along` goes from the knot (0) to the tips (1).
struct Hanging {
    float length = 1;  // relative to the bow's size
    Vector3 direction{0, -1, 0};
    std::function<Weights(Vector3 at, float along)> weights;  // if missing: those of the knot
    std::function<float(Vector3 at)> sunk;                    // how deep a place lies inside the cloth below, in metres, or above it, if negative
    bool isFlat = false;                                      // the bow's loops lie on the cloth and droop: they hardly stand out behind her
    bool isOpen = false;                                      // its loops are folded bands with open ends, not cushions
    bool isFine = false;                                      // the ends have more rows, so that they bend as the cloth below does
};
Solid Bow(const Spot& spot, const Color& color, float size, int material, const Hanging& ends);
Solid Bow(const Spot& spot, const Color& color, float size, int material, float hanging = 1);
Solid Knot(const Spot& spot, const Color& color, float size, int material, const Hanging& ends);  // a bow without loops
Solid Flower(const Spot& spot, const Color& color, float size, int material);
Solid Star(const Spot& spot, const Color& color, float size, int material);
Solid Button(const Spot& spot, const Color& color, float size, int material);
Solid Ball(Vector3 at, Vector3 radii, const Weights& weights, const Color& color, int material, int around = 12);
// A tube through points, closed at its ends. `width` is its radius.
Solid Cord(const std::vector<Vector3>& path, float width, const Weights& weights, const Color& color, int material, int rings = 10, int around = 6);

}  // namespace tools::figures
