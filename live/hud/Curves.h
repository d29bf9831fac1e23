// Curves in space. The parameter t runs from 0 at the beginning to 1 at the end; values outside extend the curve.
#pragma once
#include <array>

#include "engine/core/Vector.h"

namespace Ovra::Live {

class IComplement {
public:
    virtual Vector3 Calc(float t) const = 0;
    // The point that lies so far along the path from `t`, and its parameter. A path of no length leads nowhere.
    virtual Vector3 Advance(float t, float distance, float& next) const = 0;

protected:
    ~IComplement() = default;
};

// A polynomial, by its coefficients from the constant one up.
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
    static CubicBezier CreateFromFergusonCoons(Vector3 begin, Vector3 end, Vector3 vBegin, Vector3 vEnd);  // with speeds
    static CubicBezier CreateFromCatmullRom(Vector3 begin, Vector3 mid0, Vector3 mid1, Vector3 end);
};

}  // namespace Ovra::Live
