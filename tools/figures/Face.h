// The head without its hair: skull, ears, lids with lashes, brows, mouth. All expressions share one topology, so that the
// moves between them become blend shapes.
#pragma once
#include "tools/figures/Curve.h"
#include "tools/figures/Solid.h"

namespace Figures {

// The shape of an idol's face. Lengths are relative to the usual ones.
struct FaceCut {
    float eyeWidth = 1, eyeHeight = 1, eyeTilt = 0, eyeApart = 1, eyeLow = 0;  // tilt: the outer corner goes up with it
    float round = 0.5f;      // 0: a narrow chin, 1: full cheeks
    float lash = 1, brow = 1, browTilt = 0, browLow = 0;
    float mouth = 1;
    Color skin, lashColor, browColor;
};

struct EyeMove {
    float close = 0;         // 0..1
    float bow = -0.0035f;    // of the closed line; above 0 it smiles
    float line = -0.0050f;   // where it lies
    float upper = 0, lower = 0;  // more or less open, as shares
    float tilt = 0;          // angry below 0, sad above
    float browUp = 0, browTilt = 0, browBend = 0;
};
struct MouthMove {
    float width = 1, open = 0, drop = 0;   // open: how far down the lower lip goes, in metres; drop: the whole mouth
    float corners = 0, skew = 0;           // corners up, in metres; only on one side with skew
    float top = 0;                         // how far the upper lip rises, in metres
    float squareness = 0;                  // 0 round .. 1 wide below
    float wave = 0;
};
struct Expression {
    EyeMove eyes[2];  // left, right
    MouthMove mouth;
};

class HeadShape {
public:
    explicit HeadShape(const FaceCut& cut);

    static constexpr float Chin = 1.322f, Top = 0.232f;  // height of the chin, and from there to the crown
    static constexpr Vector3 Middle{0, Chin + 0.125f, -0.008f};

    // By the angle from the front, toward +x, and the height above the chin.
    Vector3 At(float angle, float height) const;
    Vector3 Plain(float angle, float height) const;  // without nose and lips
    // By the place in the view from the front; lift moves it outward.
    Vector3 OnFront(float x, float height, float lift = 0) const;
    Vector3 Normal(float angle, float height) const;
    float AngleOf(float x, float height) const;
    // Where a ray from the middle leaves the skull.
    Vector3 Toward(Vector3 way, float lift = 0) const;

private:
    Curve width_, front_, back_, widest_;  // half its width; z of its front, its back and where it is widest
};

Solid MakeFace(const FaceCut& cut, const Expression& expression = {}, bool isShape = false);  // isShape: only the vertices' positions matter
enum FaceMaterial { FaceSkin, FaceLines };
// The eyeballs: materials 0 and 1, right and left.
Solid MakeEyes(const FaceCut& cut);
constexpr Vector2 EyeTexture{0.050f, 0.047f};  // what the whole texture covers, in metres

// How an iris is painted.
struct IrisLook {
    Color color, light;          // above, and the glow below
    float size = 1;
    int pattern = 0;             // 0 plain, 1 a star in the pupil, 2 a heart, 3 a narrow pupil, 4 rings
};

// The blend shapes that the face controller knows by number: 14 of the mouth, then 18 of the eyes.
struct FaceMove {
    const char* name;
    Expression expression;
};
const std::vector<FaceMove>& FaceMoves();

}  // namespace Figures
