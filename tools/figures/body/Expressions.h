// How mouths, eyes and brows move.
#pragma once
#include <optional>
#include <string_view>
#include <vector>

namespace tools::figures {

struct MouthMove {
    float width = 1, open = 0;             // open: how far down the lower lip goes, in metres
    float corners = 0, skew = 0;           // corners: how far they rise, in metres; skew: 0 both corners rise, 1 only the right one, -1 only the left one
    float top = 0;                         // how far the upper lip rises, in metres
    float squareness = 0;                  // shape of the open mouth's lower lip: 0 round .. 1 nearly rectangular
    float wave = 0;                        // above 0 the lips tremble, below 0 they curl like a cat's
};

MouthMove RestingMouth(std::string_view name);  // raises an error for an unknown name

struct EyeMove {
    float close = 0;         // 0 open .. 1 closed
    float bow = -0.0062f;    // arch of the closed lids: above 0 their middle is higher than the corners
    float line = -0.0036f;   // height of the closed lids' corners above the eye's middle, in metres on a usual face
    float upper = 0, lower = 0;  // how far each lid rises, as a share of its distance from the eye's middle
    float tilt = 0;          // slant of the upper lid: below 0 angry, above 0 sad
    float browUp = 0, browTilt = 0, browBend = 0;
};
struct Expression {
    EyeMove eyes[2];  // left, right
    std::optional<MouthMove> mouth;  // none: it rests
};

// The blend shapes, in the order of the numbers that FaceCtrl uses: 14 of the mouth, then 18 of eyes and brows.
struct FaceMove {
    const char* name;
    Expression expression;
};
const std::vector<FaceMove>& FaceMoves();

}  // namespace tools::figures
