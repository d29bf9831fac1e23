/*
 * Evaluates polynomial curves and walks along them by length. The factory functions turn points
 * and velocities into coefficients, so Calc and Advance need not know which kind of curve they
 * work on.
 */
#include "live/hud/Curves.h"

#include <cmath>

#include "engine/core/Maths.h"

namespace Ovra::Live {

namespace {
constexpr float LongestStep = 0.1f;
}

template <int Degree>
Vector3 PowerCurve<Degree>::Calc(float t) const {
    Vector3 point = a[Degree];
    // Horner's scheme: for degree 2 this gives (a[2] * t + a[1]) * t + a[0].
    for (int i = Degree; i-- > 0;) point = point * t + a[i];
    return point;
}

template <int Degree>
Vector3 PowerCurve<Degree>::Advance(float t, float distance, float& next) const {
    Vector3 velocity;
    // The derivative in the same scheme: for degree 3, (3 * a[3] * t + 2 * a[2]) * t + a[1].
    for (int i = Degree; i > 0; --i) velocity = velocity * t + a[i] * float(i);
    const float step = distance / Maths::Length(velocity);
    const bool hasLength = std::any_of(a.begin() + 1, a.end(), [](Vector3 each) { return each != Vector3(); });
    // If the step is too small to change t, the loop below would never end.
    if (distance == 0 || !hasLength || t + step == t) return Calc(next = t);
    if (Degree == 1) return Calc(next = t + step);

    Vector3 point = Calc(t);
    float dt = 0, walked = 0;
    do {
        // Sums up short chords, each at most 0.1 of t long, which also bounds the step where the
        // velocity is 0. The last chord may go a little past `distance`.
        dt += std::min(LongestStep, step);
        const Vector3 before = std::exchange(point, Calc(t + dt));
        walked += Maths::Distance(before, point);
    } while (walked < distance);
    next = t + dt;
    return point;
}

// The templates are defined in this file, so only these degrees can be linked.
template class PowerCurve<1>;
template class PowerCurve<2>;
template class PowerCurve<3>;

LinearComplement LinearComplement::Create(Vector3 begin, Vector3 end) { return {{{begin, end - begin}}}; }

QuadraticBezier QuadraticBezier::Create(Vector3 begin, Vector3 end, Vector3 ctrl) {
    return {{{begin, ctrl * 2 - begin * 2, end - ctrl * 2 + begin}}};
}

CubicBezier CubicBezier::Create(Vector3 begin, Vector3 end, Vector3 ctrl0, Vector3 ctrl1) {
    return {{{begin, ctrl0 * 3 - begin * 3, ctrl1 * 3 - ctrl0 * 6 + begin * 3, end - ctrl1 * 3 + ctrl0 * 3 - begin}}};
}

CubicBezier CubicBezier::CreateFromFergusonCoons(Vector3 begin, Vector3 end, Vector3 vBegin, Vector3 vEnd) {
    // At t = 1 the coefficients add up to `end`, and the derivative there is vEnd.
    return {{{begin, vBegin, begin * -3 + end * 3 - vBegin * 2 - vEnd, begin * 2 - end * 2 + vBegin + vEnd}}};
}

CubicBezier CubicBezier::CreateFromCatmullRom(Vector3 begin, Vector3 mid0, Vector3 mid1, Vector3 end) {
    return CreateFromFergusonCoons(begin, end, (mid1 - begin) * 0.5f, (end - mid0) * 0.5f);
}

}  // namespace Ovra::Live
