// Curves in space. The parameter t runs from 0 at the beginning to 1 at the end; values outside extend the curve.
#pragma once
#include <array>

#include "engine/core/Vector.h"

namespace Ovra::Live {

class IComplement {
public:
    virtual Vector3 Calc(float t) const = 0;
    // Returns the point about `distance` farther along the curve than `t`. Sets `next` to its parameter, or to `t` if the curve has no length.
    virtual Vector3 Advance(float t, float distance, float& next) const = 0;

protected:
    ~IComplement() = default;
};

// A polynomial in t. a[i] is the coefficient of t to the power of i.
template <int Degree>
class PowerCurve : public IComplement {
public:
    std::array<Vector3, Degree + 1> a;

    PowerCurve(const std::array<Vector3, Degree + 1>& a = {}) : a(a) {}
    Vector3 Calc(float t) const final;
    Vector3 Advance(float t, float distance, float& next) const final;
};

struct LinearComplement : PowerCurve<1> {
    using PowerCurve::PowerCurve;
    static LinearComplement Create(Vector3 begin, Vector3 end);
};

struct QuadraticBezier : PowerCurve<2> {
    using PowerCurve::PowerCurve;
    static QuadraticBezier Create(Vector3 begin, Vector3 end, Vector3 ctrl);
};

struct CubicBezier : PowerCurve<3> {
    using PowerCurve::PowerCurve;
    static CubicBezier Create(Vector3 begin, Vector3 end, Vector3 ctrl0, Vector3 ctrl1);
    static CubicBezier CreateFromFergusonCoons(Vector3 begin, Vector3 end, Vector3 vBegin, Vector3 vEnd);  // from the velocities at both ends
    static CubicBezier CreateFromCatmullRom(Vector3 begin, Vector3 mid0, Vector3 mid1, Vector3 end);
};

}  // namespace Ovra::Live
