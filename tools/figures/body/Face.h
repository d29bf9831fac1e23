// The head without its hair. The face has the same polygons in all expressions, so that each can be a blend shape.
//   Eyes, Mouth   also lids, lashes and brows; lips, teeth and tongue      Iris          the texture of eyes
//   Face          skin, nose, ears, freckles and the like                  Expressions   how eyes and mouth move
#pragma once
#include <array>
#include <optional>
#include <string_view>

#include "tools/figures/form/Solid.h"
#include "tools/shared/Curve.h"
#include "tools/shared/Picture.h"

namespace tools::figures {

struct MouthMove {
    float width = 1, open = 0;  // open: how far down the lower lip goes, in metres
    // corners: how far they rise, in metres; skew: 0 both corners rise, 1 only the right one, -1 only the left one
    float corners = 0, skew = 0;
    float top = 0;         // how far the upper lip rises, in metres
    float squareness = 0;  // shape of the open mouth's lower lip: 0 round .. 1 nearly rectangular
    float wave = 0;        // above 0 the lips tremble, below 0 they curl like a cat's
};
// The outline of an open eye.
struct EyeOutline {
    float peak = -0.10f, low = 0.05f;    // where the upper lid is highest and the lower one lowest: above 0 nearer to the outer corner
    float inner = 0.48f, outer = 0.70f;  // the corners: 0.4 blunt .. 1 pointed
    float hang = 0;                      // how far the outer corner hangs down, in metres
};
struct Lashes {
    float wing = 1, up = 1;    // how far the point in which the upper ones end reaches outward and up
    int above = 0, below = 0;  // how many stand out singly above and below the outer corner
};
template <class Value>
struct Named {
    std::string_view name;  // in idols.json
    Value value;
};
extern const std::vector<Named<EyeOutline>> EyeOutlines;
extern const std::vector<Named<Lashes>> LashStyles;
extern const std::vector<Named<MouthMove>> RestingMouths;

// Heights above the chin, in metres: every 10 mm from her left to her right, the middle one before her nose.
using HairEdge = std::array<float, 19>;

// The shape and colours of an idol's face. Sizes are shares of the usual ones.
struct FaceCut {
    EyeOutline eyes;
    Lashes lashes;
    float eyeWidth = 1, eyeHeight = 1, eyeApart = 1;
    // Above 0 the outer corner is higher, as a cat's; below 0 lower.
    float eyeTilt = 0;
    float lid = 0;    // the upper lid: 0 an arch .. 1 a heavy, nearly straight one that hides the iris's top
    float under = 0;  // the lower lid: 0 round .. 1 raised, as in a smile
    // browTilt: above 0 the outer end is higher
    float lash = 1, brow = 1, browWide = 1, browTilt = 0, browUp = 0, browArch = 1;
    float round = 0.5f;  // 0: narrow cheeks, 1: full ones
    float jaw = 0;       // -1: a pointed chin, 1: a broad one
    float grown = 0;     // -1: low eyes, as a child's; 1: high ones
    float nose = 1, ears = 1, blush = 1;
    float mouth = 1, mouthUp = 0, lips = 0;  // mouthUp: -1 near the chin .. 1 near the nose; lips: how red they are
    MouthMove rest;                          // the mouth when she feels nothing special
    bool fang = false, freckles = false, plaster = false;
    Vector2 mole;           // from the middle of the face and above the chin, in millimetres; 0, 0: none
    HairEdge hairShadow{};  // where the fringe's shadow begins
    Color skin, lashColor, browColor;
    float tan = 0;  // 0: pale skin .. 1: dark
};
constexpr float CheekHeight = 0.0520f;  // where cheeks blush, in metres above the chin

struct EyeMove {
    float close = 0;             // 0 open .. 1 closed
    float bow = -0.0062f;        // arch of the closed lids: above 0 their middle is higher than the corners
    float line = -0.0036f;       // height of the closed lids' corners above the eye's middle, in metres on a usual face
    float upper = 0, lower = 0;  // how far each lid rises, as a share of its distance from the eye's middle
    float tilt = 0;              // slant of the upper lid: below 0 angry, above 0 sad
    float browUp = 0, browTilt = 0, browBend = 0;
};
struct Expression {
    EyeMove eyes[2];                 // left, right
    std::optional<MouthMove> mouth;  // none: it rests
};

// The blend shapes, in the order of the numbers that FaceCtrl uses: 14 of the mouth, then 18 of eyes and brows.
struct FaceMove {
    const char* name;
    Expression expression;
};
const std::vector<FaceMove>& FaceMoves();

// The skull and the face's form, without eyes, mouth and ears.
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
    Vector3 Toward(Vector3 direction, float lift = 0) const;

private:
    bool Has(Vector3 at) const;  // whether it is inside the skull

    Curve width_, front_, back_, widest_;  // by height above the chin: half the head's width; z of its front, of its back and of its widest place
    float nose_ = 1;
};

// isShape: for a blend shape, which needs only positions
Solid MakeFace(const FaceCut& cut, const Expression& expression = {}, bool isShape = false);
constexpr Color MouthColor{0.42f, 0.12f, 0.16f};  // inside an open mouth
enum FaceMaterial { FaceSkin, FaceLines };
// What is seen of the eyes between the lids. Material 0 is for the right eye, 1 for the left one.
Solid MakeEyes(const FaceCut& cut);
constexpr Vector2 EyeTexture{0.054f, 0.0535f};  // size of an eye's texture on a usual face, in metres

struct IrisLook {
    Color color, light;  // color: the iris's upper part; light: its lower part, which glows
    float size = 1, pupil = 1;
    bool isSharp = false;                                          // the upper part is a shadow with a clear edge
    enum Pattern { Plain, Star, Narrow, Ringed } pattern = Plain;  // of the pupil
};
// The texture of an eye: the iris in the middle, white around it.
Picture PaintIris(const IrisLook& look, int size, int fine = 3);  // fine: samples along each side of a pixel

}  // namespace tools::figures
