// A smooth curve through points. Equal steps of `share` are equal distances along the curve.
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

    std::vector<Vector3> points_;  // with an extra point beyond either end
    std::vector<float> lengths_;   // for each chord (a short piece of the curve): the length from the curve's start to the chord's end
};
