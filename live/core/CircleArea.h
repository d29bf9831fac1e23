// A circle. GetExpanded returns one that also holds another shape.
#pragma once
#include "session/UtilTervel.h"

namespace Ovra::Live {

// Tests points and circles against a circle and computes enlarged circles without changing the
// original. The forms of GetExpanded for a point and a rectangle both lead to the one for a
// circle: a point becomes a circle of radius 0, a rectangle the circle through its corners.
struct CircleArea {
    Vector2 center;
    float radius = 0;

    Rect rect() const { return {center.x - radius, center.y - radius, 2 * radius, 2 * radius}; }
    bool Contains(Vector2 p) const { return Maths::Distance(center, p) <= radius; }
    bool Overlaps(const CircleArea& other) const { return Maths::Distance(center, other.center) <= radius + other.radius; }
    CircleArea GetTransposed(Vector2 by) const { return {center + by, radius}; }

    CircleArea GetExpanded(Vector2 point) const { return GetExpanded(CircleArea{point, 0}); }
    // A circle whose centre lies within the other one counts as contained.
    CircleArea GetExpanded(const CircleArea& other) const {
        const float distance = Maths::Distance(center, other.center);
        if (distance <= radius) return *this;
        if (distance <= other.radius) return other;
        // Circles of radius 1 and 2 with centres 5 apart span 1 + 5 + 2 = 8, so the new radius is
        // 4. Its centre lies 4 - 2 = 2 from the other centre, towards this one.
        const float grown = (distance + radius + other.radius) / 2;
        return {other.center + (center - other.center) * ((grown - other.radius) / distance), grown};
    }
    CircleArea GetExpanded(const Rect& rect) const { return GetExpanded(CircleArea{rect.Centre(), Maths::Distance(rect.Centre(), rect.Min())}); }
};

namespace UtilTervel {
inline Rect GetExpanded(const Rect& rect, const CircleArea& circle) { return GetExpanded(rect, circle.rect()); }
}  // namespace UtilTervel

}  // namespace Ovra::Live
