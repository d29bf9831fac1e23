// A smooth curve through points, measured so that equal shares are equal distances.
#pragma once
#include <span>
#include <vector>

#include "engine/core/Vector.h"

class Path {
public:
    Path() = default;
    explicit Path(std::span<const Vector3> points);

    float Length() const { return lengths_.empty() ? 0 : lengths_.back(); }
    Vector3 At(float share) const;  // 0..1 of the length; clamped

private:
    Vector3 OnSegment(size_t segment, float t) const;

    std::vector<Vector3> points_;  // with a mirrored neighbour at either end
    std::vector<float> lengths_;   // up to the end of each chord
};
