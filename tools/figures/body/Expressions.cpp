// How eyes, brows and mouth move in each expression. Face.h declares these tables.
#include "tools/figures/body/Face.h"

namespace tools::figures {

// Plain data for the face maker: the mouths a face can have at rest, by name, and the list of
// blend shapes, each one a whole expression. A field that a row leaves out keeps its default from
// MouthMove or EyeMove, so "calm" stays closed because its open is 0. The blend shapes are put
// together on the first call, and later calls return the same list.
const std::vector<Named<MouthMove>> RestingMouths{
    {"soft", {.width = 1.05f, .corners = 0.0018f}},
    {"calm", {.width = 0.90f, .corners = 0.0002f}},
    {"smile", {.width = 1.25f, .corners = 0.0036f}},
    {"beam", {.width = 1.45f, .corners = 0.0054f}},
    {"grin", {.width = 1.25f, .open = 0.0072f, .corners = 0.0034f, .squareness = 0.15f}},
    {"cat", {.width = 1.12f, .corners = 0.0020f, .wave = -0.0015f}},
    {"smirk", {.width = 1.20f, .corners = 0.0048f, .skew = 1}},
    {"pout", {.width = 0.62f, .corners = -0.0032f}},
    {"stern", {.width = 1.10f, .corners = -0.0018f}},
    {"shy", {.width = 0.66f, .corners = 0.0008f}},
    {"parted", {.width = 0.62f, .open = 0.0042f, .top = 0.0010f}},
};

// A shape's place in the list is its number, so inserting, removing or reordering rows renumbers
// those that follow.
const std::vector<FaceMove>& FaceMoves() {
    static const std::vector<FaceMove> moves = [] {
        std::vector<FaceMove> all;
        const auto mouth = [&](const char* name, MouthMove move) {
            Expression expression;
            expression.mouth = move;
            all.push_back({name, expression});
        };
        // The empty second part leaves the mouth unset, so these shapes keep the resting one.
        const auto eyes = [&](const char* name, EyeMove left, EyeMove right) { all.push_back({name, {{left, right}, {}}}); };
        const auto both = [&](const char* name, EyeMove move) { eyes(name, move, move); };
        mouth("mouth_a", {.width = 1.44f, .open = 0.0168f, .corners = 0.0034f, .top = 0.0010f});
        mouth("mouth_i", {.width = 1.46f, .open = 0.0060f, .corners = 0.0036f, .top = 0.0006f, .squareness = 0.6f});
        mouth("mouth_u", {.width = 0.66f, .open = 0.0064f, .top = 0.0014f});
        mouth("mouth_e", {.width = 1.40f, .open = 0.0104f, .corners = 0.0034f, .top = 0.0006f, .squareness = 0.4f});
        mouth("mouth_o", {.width = 0.90f, .open = 0.0132f, .corners = 0.0008f, .top = 0.0024f});
        mouth("mouth_n", {.width = 0.86f, .corners = 0.0004f});
        mouth("mouth_smile", {.width = 1.42f, .corners = 0.0058f});
        mouth("mouth_laugh", {.width = 1.66f, .open = 0.0176f, .corners = 0.0036f, .top = 0.0004f, .squareness = 0.2f});
        mouth("mouth_down", {.width = 1.22f, .corners = -0.0072f});
        mouth("mouth_pout", {.width = 0.50f, .corners = -0.0032f});
        mouth("mouth_teeth", {.width = 1.15f, .open = 0.0040f, .corners = -0.0012f, .top = 0.0012f, .squareness = 1});
        mouth("mouth_wave", {.width = 1.15f, .wave = 0.0012f});
        mouth("mouth_cat", {.width = 1.15f, .corners = 0.0022f, .wave = -0.0018f});
        mouth("mouth_smirk", {.width = 1.25f, .corners = 0.0058f, .skew = 1});
        // With close at 0, LidAt() ignores bow and line, so open needs neither. Shut lids sag by
        // the default bow, while the positive one of happy lifts their middle above the corners
        // and also lowers the lash wing.
        const EyeMove shut{.close = 1}, open{}, happy{.close = 1, .bow = 0.0062f, .line = -0.0030f};
        // The left eye comes first, so a shape for the right one passes open before its move.
        eyes("eye_shut_r", open, shut);
        eyes("eye_shut_l", shut, open);
        eyes("eye_happy_r", open, happy);
        eyes("eye_happy_l", happy, open);
        both("eye_wide", {.upper = 0.18f, .lower = -0.08f});
        // The upper lid keeps 1 - 0.66 = 0.34 of its arch.
        both("eye_half", {.upper = -0.66f});
        both("eye_squint", {.lower = 0.62f});
        both("eye_angry", {.upper = -0.28f, .tilt = -2.1f});
        both("eye_sad", {.upper = -0.26f, .tilt = 2.0f});
        both("eye_narrow", {.upper = -0.42f, .lower = 0.36f});
        both("brow_up", {.browUp = 0.0070f});
        both("brow_down", {.browUp = -0.0055f});
        // browTilt counts from -1 at the inner end to 1 at the outer one: the inner end moves by
        // -0.0046 - 0.0108 = -0.0154, the outer by +0.0062.
        both("brow_angry", {.browUp = -0.0046f, .browTilt = 0.0108f, .browBend = -0.001f});
        both("brow_sad", {.browUp = -0.0004f, .browTilt = -0.0104f, .browBend = -0.002f});
        eyes("brow_up_r", open, {.browUp = 0.0050f});
        eyes("brow_up_l", {.browUp = 0.0050f}, open);
        both("brow_arch", {.browUp = 0.0010f, .browBend = 0.0022f});
        // So small a bow makes the closed lids nearly straight.
        both("eye_pain", {.close = 1, .bow = -0.0005f, .line = -0.0035f, .browUp = -0.0028f, .browTilt = 0.0020f});
        return all;
    }();
    return moves;
}

}  // namespace tools::figures
