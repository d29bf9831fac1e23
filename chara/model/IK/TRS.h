// A transformation without scale.
#pragma once
#include <string>

#include "engine/core/Maths.h"

namespace Ovra::CharaInternal::IK {

// Holds a rotation followed by a shift, and chains such steps so that a point can be taken from
// one set of axes to another and back.
struct TRS {
    Vector3 position;
    Quaternion rotation;

    static constexpr TRS identity() { return {}; }
    Vector3 transformPosition(Vector3 p) const { return position + rotation * p; }
    Vector3 transformVector(Vector3 v) const { return rotation * v; }
    TRS inverse() const {
        // From q = rotation * p + position follows p = back * q + back * -position, so the shift
        // must be turned back too.
        const Quaternion back = Maths::Inverse(rotation);
        return {back * -position, back};
    }
    void identitySelf() { *this = {}; }
    void multiplySelf(const TRS& other) { *this = *this * other; }

    // x1 is applied first.
    friend TRS operator*(const TRS& x0, const TRS& x1) { return {x0.transformPosition(x1.position), x0.rotation * x1.rotation}; }
};

}  // namespace Ovra::CharaInternal::IK
