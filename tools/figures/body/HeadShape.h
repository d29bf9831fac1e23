// The skull and the face's form, without eyes, mouth and ears.
#pragma once
#include "tools/shared/Curve.h"

namespace tools::figures {

struct FaceCut;

class HeadShape {
public:
    explicit HeadShape(const FaceCut& cut);

    static constexpr float Chin = 1.322f, Nose = 0.0530f, Top = 0.232f;  // metres: the chin above the floor, the others above the chin
    static constexpr Vector3 Middle{0, Chin + 0.125f, -0.008f};

    // A point of the surface. angle: radians from the front, toward +x; height: metres above the chin.
    Vector3 At(float angle, float height) const;
    Vector3 Plain(float angle, float height) const;  // without nose and lips
    // The point that is at x, height when seen from the front, moved outward by `lift`.
    Vector3 OnFront(float x, float height, float lift = 0) const;
    Vector3 Normal(float angle, float height) const;
    float AngleOf(float x, float height) const;
    // Where a ray from Middle leaves the skull, moved outward by `lift`.
    Vector3 Toward(Vector3 way, float lift = 0) const;

private:
    Curve width_, front_, back_, widest_;  // by height above the chin: half the head's width; z of its front, of its back and of its widest place
    float nose_ = 1;
};

}  // namespace tools::figures
