// The head without its hair. The face has the same polygons in all expressions, so that each can be a blend shape.
//   Eyes, Mouth   also lids, lashes and brows; lips, teeth and tongue      Iris          the texture of eyes
//   Face          skin, nose, ears, freckles and the like                  Expressions   how eyes and mouth move
#pragma once
#include <array>

#include "tools/figures/body/Expressions.h"
#include "tools/figures/body/HeadShape.h"
#include "tools/figures/form/Solid.h"

namespace tools::figures {

// Heights above the chin, in metres: every 10 mm from her left to her right, the middle one before her nose.
using HairEdge = std::array<float, 19>;

// The shape and colours of an idol's face. Sizes are shares of the usual ones.
struct FaceCut {
    float eyeWidth = 1, eyeHeight = 1, eyeApart = 1;
    float eyeTilt = 0;       // above 0 the outer corner is higher, as a cat's; below 0 lower
    float lid = 0;           // the upper lid: 0 an arch .. 1 a heavy, nearly straight one that hides the iris's top
    float under = 0;         // the lower lid: 0 round .. 1 raised, as in a smile
    float lash = 1, brow = 1, browWide = 1, browTilt = 0, browUp = 0, browArch = 1;  // browTilt: above 0 the outer end is higher
    float round = 0.5f;      // 0: narrow cheeks, 1: full ones
    float jaw = 0;           // -1: a pointed chin, 1: a broad one
    float grown = 0;         // -1: low eyes, as a child's; 1: high ones
    float nose = 1, ears = 1, blush = 1;
    float mouth = 1, lips = 0;  // lips: how red they are
    MouthMove rest;          // the mouth when she feels nothing special
    bool fang = false, freckles = false, plaster = false;
    Vector2 mole;            // from the middle of the face and above the chin, in millimetres; 0, 0: none
    HairEdge hairShadow{};   // where the fringe's shadow begins
    Color skin, lashColor, browColor;
};
constexpr float CheekHeight = 0.0520f;  // where cheeks blush, in metres above the chin

Solid MakeFace(const FaceCut& cut, const Expression& expression = {}, bool isShape = false);  // isShape: for a blend shape, which needs only positions
enum FaceMaterial { FaceSkin, FaceLines };
// What is seen of the eyes between the lids. Material 0 is for the right eye, 1 for the left one.
Solid MakeEyes(const FaceCut& cut);
constexpr Vector2 EyeTexture{0.054f, 0.052f};  // size of an eye's texture on a usual face, in metres

struct IrisLook {
    Color color, light;          // color: the iris's upper part; light: its lower part, which glows
    float size = 1, pupil = 1;
    bool isSharp = false;        // the upper part is a shadow with a clear edge
    int pattern = 0;             // the pupil: 0 round, 1 a star, 2 a heart, 3 narrow, 4 round with a ring around it
};

}  // namespace tools::figures
