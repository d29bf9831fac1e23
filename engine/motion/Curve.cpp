/*
 * Evaluates a keyed curve: finds the two keys around a time, then mixes their values by the shape
 * of the earlier one.
 */
#include "engine/motion/Curve.h"

#include <algorithm>

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    // The first key later than `time`. So `a` is at or before it, and `span` can't be 0 even if
    // keys share a time.
    const auto next = std::ranges::upper_bound(keys, time, {}, &CurveKey::time);
    if (next == keys.begin()) return next->value;
    const CurveKey& a = next[-1];
    if (next == keys.end() || a.shape == CurveShape::Stepped) return a.value;
    const CurveKey& b = *next;
    const float span = b.time - a.time, t = (time - a.time) / span;
    if (a.shape == CurveShape::Linear) return a.value + (b.value - a.value) * t;
    const float t2 = t * t, t3 = t2 * t;
    // Slopes are per unit of time but t runs from 0 to 1, hence the factor `span`.
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * span * a.out + (3 * t2 - 2 * t3) * b.value + (t3 - t2) * span * b.in;
}

DESCRIBE_ENUM(CurveShape, Smooth, Linear, Stepped)
DESCRIBE(CurveKey, FIELDS(time, value, in, out, shape))
DESCRIBE(Curve, FIELDS(keys))
