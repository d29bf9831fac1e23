// The head without its hair. The face has the same polygons in all expressions, so that each can be a blend shape.
#pragma once
#include "tools/figures/Curve.h"
#include "tools/figures/Solid.h"

namespace Figures {

// The shape and colours of an idol's face. Sizes are shares of the usual ones.
struct FaceCut {
    float eyeWidth = 1, eyeHeight = 1, eyeTilt = 0, eyeApart = 1, eyeLow = 0;  // eyeTilt: above 0 the outer corner is higher
    float round = 0.5f;      // 0: a narrow chin, 1: full cheeks
    float lash = 1, brow = 1, browTilt = 0, browLow = 0;
    float mouth = 1;
    Color skin, lashColor, browColor;
};

struct EyeMove {
    float close = 0;         // 0 open .. 1 closed
    float bow = -0.0035f;    // arch of the closed lids: above 0 their middle is higher than the corners
    float line = -0.0050f;   // height of the closed lids' corners above the eye's middle, in metres on a usual face
    float upper = 0, lower = 0;  // how far each lid rises, as a share of its distance from the eye's middle
    float tilt = 0;          // slant of the upper lid: below 0 angry, above 0 sad
    float browUp = 0, browTilt = 0, browBend = 0;
};
struct MouthMove {
    float width = 1, open = 0, drop = 0;   // open: how far down the lower lip goes, in metres; drop: how far down the whole mouth goes
    float corners = 0, skew = 0;           // corners: how far they rise, in metres; skew: 0 both corners rise, 1 only the right one, -1 only the left one
    float top = 0;                         // how far the upper lip rises, in metres
    float squareness = 0;                  // shape of the open mouth's lower lip: 0 round .. 1 nearly rectangular
    float wave = 0;
};
struct Expression {
    EyeMove eyes[2];  // left, right
    MouthMove mouth;
};

class HeadShape {
public:
    explicit HeadShape(const FaceCut& cut);

    static constexpr float Chin = 1.322f, Top = 0.232f;  // the chin above the floor, the crown above the chin, in metres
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
};

Solid MakeFace(const FaceCut& cut, const Expression& expression = {}, bool isShape = false);  // isShape: for a blend shape, which needs only positions
enum FaceMaterial { FaceSkin, FaceLines };
// What is seen of the eyes between the lids. Material 0 is for the right eye, 1 for the left one.
Solid MakeEyes(const FaceCut& cut);
constexpr Vector2 EyeTexture{0.050f, 0.047f};  // size of an eye's texture on a usual face, in metres

struct IrisLook {
    Color color, light;          // color: the iris's upper part; light: its lower part, which glows
    float size = 1;
    int pattern = 0;             // the pupil: 0 round, 1 a star, 2 a heart, 3 narrow, 4 round with a ring around it
};

// The blend shapes, in the order of the numbers that FaceCtrl uses: 14 of the mouth, then 18 of eyes and brows.
struct FaceMove {
    const char* name;
    Expression expression;
};
const std::vector<FaceMove>& FaceMoves();

}  // namespace Figures
