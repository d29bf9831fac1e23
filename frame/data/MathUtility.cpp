/*
 * Implements the longer angle and line calculations. The two line functions divide first and then
 * detect degenerate input by a result that isn't finite or is NaN.
 */
#include "frame/data/MathUtility.h"

namespace Ovra::MathUtility {

float lerpDegreeAsymptotic(float cur, float next, float rate, float min_diff) {
    // Takes the short way round: from 170 to -170, -340 becomes 20. With rate 0.1 and min_diff 5,
    // the step of 2 is raised to 5, giving 175.
    const float diff = snormDegree(next - cur);
    if (std::abs(diff) < min_diff) return cur;
    float step = diff * rate;
    if (std::abs(step) < min_diff) step = std::copysign(min_diff, step);
    return snormDegree(cur + step);
}

bool calcBridgeOfTwoLines(Line& bridge, std::array<float, 2>& param, const Line& line0, const Line& line1) {
    using Maths::Dot;
    const Vector3 d0 = line0[1] - line0[0], d1 = line1[1] - line1[0], w = line0[0] - line1[0];
    const float a = Dot(d0, d0), b = Dot(d0, d1), c = Dot(d1, d1), d = Dot(d0, w), e = Dot(d1, w);
    // Zero for parallel lines or a line of zero length.
    const float den = b * b - a * c;
    param = {(c * d - b * e) / den, (b * d - a * e) / den};
    bridge = {};
    if (!std::isfinite(param[0]) || !std::isfinite(param[1])) return false;
    bridge = {line0[0] * (1 - param[0]) + line0[1] * param[0], line1[0] * (1 - param[1]) + line1[1] * param[1]};
    return true;
}

bool calcPerpendicularToVector(Vector3& foot, float& param, Vector3 pnt, Vector3 p, Vector3 v) {
    foot = {};
    param = 0;
    // With pnt - p = (3, 4, 0) and v = (2, 0, 0), t is 6 / 4 = 1.5. A zero v gives 0 / 0, which is
    // NaN.
    const float t = Maths::Dot(pnt - p, v) / Maths::Dot(v, v);
    if (std::isnan(t)) return false;
    foot = p + v * t;
    param = t;
    return true;
}

}  // namespace Ovra::MathUtility
