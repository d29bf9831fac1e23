// Makes trousers, socks and shoes. Pieces.cpp lists these pieces.
#include "tools/figures/clothes/Pieces.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

static constexpr float Ankle = 0.082f;  // its height

// The height up to which something reaches that covers this share of the leg, from the ankle up.
static float HeightOnLeg(float share) { return Maths::Lerp(Ankle, Heights::Hip, share); }

// Trousers.
//   length     share    0.27   how much of the leg they cover, from the hip down; below 0.175: briefs
//   high       metres   1      height of the waistband
//   loose      metres   0.004  distance from the skin; 0 for briefs
//   flare      metres   0      how much they widen toward the hem
//   trimWidth  metres   0.01   at waist and hem
void AddLegs(Outfit& outfit, const Details& piece) {
    const float length = piece.Number("length", 0.27f), hem = HeightOnLeg(1 - length);
    const bool areBriefs = length < 0.175f;
    const float loose = piece.Number("loose", areBriefs ? 0 : 0.004f), high = piece.Number("high", 1.0f), flare = piece.Number("flare", 0);
    const auto inside = [=](const Vertex& v) {
        if (IsArm(v)) return FarOutside;
        const float aboveHem = IsLeg(v) ? v.at.y - hem : 0.1f;  // on the trunk, the hem is far away
        return std::min(aboveHem, high - v.at.y);
    };
    const auto above = [=](const Vertex& v) {
        const float down = IsLeg(v) ? Maths::Clamp01((Heights::Hip - v.at.y) / (Heights::Hip - hem)) : 0;
        const float apart = SmoothStep(0.002f, 0.05f, std::abs(v.at.x));  // 0 between the legs, which must not meet
        return 0.0030f + (loose * SmoothStep(Heights::Waist, Heights::Hip - 0.012f, v.at.y) + flare * down * down) * apart;
    };
    outfit.Cover({inside, above, outfit.DyeOf(piece["color"]), outfit.TrimOf(piece, 0.010f), Panel::Leg});
}

// Socks and stockings lie below all other clothes.
//   height     share    0.4    how much of the leg they cover, from the ankle up
//   trimWidth  metres   0.012  at the top
void AddSocks(Outfit& outfit, const Details& piece) {
    const float top = HeightOnLeg(piece.Number("height", 0.4f));
    const auto inside = [=](const Vertex& v) { return IsLeg(v) ? top - v.at.y : FarOutside; };
    // An elastic band at the top.
    const auto above = [=](const Vertex& v) { return 0.0014f + 0.0030f * SmoothStep(top - 0.03f, top - 0.012f, v.at.y); };
    outfit.AddSocks({inside, above, outfit.DyeOf(piece["color"]), outfit.TrimOf(piece, 0.012f)});
}

// The sole of one shoe. arch: how far it is from the floor between the ball of the foot and the heel; upper: the colour that it has above
static Solid Sole(int side, float arch, const Dye& dye, const Color& upper) {
    const int foot = Bones::Side(Bones::FootL, side), toes = Bones::Side(Bones::ToesL, side);
    const struct {
        // clang-format off
        float z, halfWidth, low;  // low: the height of its lower side
    } slices[] = {
        {-0.053f, 0.0100f, 0.001f},  // heel
        {-0.047f, 0.0200f, 0},
        {-0.020f, 0.0235f, 0},
        {-0.014f, 0.0245f, arch},
        {0.026f, 0.0275f, arch * 0.9f},
        {0.050f, 0.0315f, 0},  // ball
        {0.080f, 0.0325f, 0},
        {0.102f, 0.0285f, 0.002f},
        {0.116f, 0.0190f, 0.005f},
        {0.122f, 0.0090f, 0.009f},  // toes
    };
    // clang-format on
    constexpr struct {
        float x;
        bool isLow;
    } corners[] = {{-0.92f, true}, {0.92f, true}, {1, false}, {-1, false}};  // it is narrower at the floor
    Solid sole;
    sole.Quad(3, 2, 1, 0, dye.material);
    const auto rows = sole.AddRows(int(std::size(slices)), 4, Solid::Closed, dye.material, [&](int row, int i) {
        const auto& [z, halfWidth, low] = slices[row];
        const float inward = z > 0.05f ? (z - 0.05f) * 0.10f : 0, bent = SmoothStep(0.05f, 0.10f, z);
        const float x = Bones::SignOf(side) * (FootAside - inward) + corners[i].x * halfWidth * FootSize;
        Vertex v({x, corners[i].isLow ? low : 0.0165f, z * FootSize}, bent > 0 ? Weights{{foot, 1 - bent}, {toes, bent}} : Weights(foot));
        v.Paint(corners[i].isLow ? dye.color : upper, 0.8f);
        return v;
    });
    const std::vector<int>& end = rows.back();
    sole.Quad(end[0], end[1], end[2], end[3], dye.material);
    sole.Face(rows[rows.size() / 2][0], {0, -1, 0});  // a corner at the floor, below the ball
    return sole;
}

// How a kind of shoe is made.
struct ShoeShape {
    bool isBoot, isSneaker;
    float top;  // its height; that of pumps follows from the form of the foot

    ShoeShape(std::string_view kind, float height)
        : isBoot(kind == "boots"), isSneaker(kind == "sneakers"), top(isBoot ? HeightOnLeg(height) : 0.102f) {}
    float Inside(const Vertex& v) const {
        if (!IsLeg(v)) return FarOutside;
        if (isBoot || isSneaker) return top - v.at.y;
        const float atHeel = 0.062f, overInstep = 0.020f * SmoothStep(-0.05f, 0.02f, v.at.z), overToes = 0.012f * SmoothStep(0.06f, 0.10f, v.at.z);
        return atHeel - overInstep + overToes - v.at.y;
    }
    float Above(const Vertex& v) const {
        if (!isBoot) return isSneaker ? 0.0062f : 0.0042f;
        const bool isHigh = top > 0.295f;  // the shaft of high boots is wide
        return 0.0055f + 0.006f * SmoothStep(top - 0.12f, top, v.at.y) * isHigh;
    }
};

static void AddToeCapAndLaces(Outfit& outfit, const ShoeShape& sneaker, const Dye& rubber, const Dye& laces) {
    const auto toes = [=](const Vertex& v) { return std::min(sneaker.Inside(v), v.at.z - 0.078f - 0.6f * std::max(0.0f, v.at.y - 0.03f)); };
    outfit.Cover({toes, [=](const Vertex& v) { return sneaker.Above(v); }, rubber, {}, Panel::Plain, false});
    for (const int side : {0, 1})
        for (const float height : {0.052f, 0.061f, 0.070f}) DrawLine(outfit, Limb::Leg, side, {{-20, height}, {20, height}}, 0.0035f, laces);
}

// Shoes with their soles.
//   color      colour   dark
//   kind       word     pumps  pumps, sneakers, boots
//   height     share    0.27   boots: how much of the leg they cover, from the ankle up
//   strap      colour   none   of a strap around the ankle
//   trimWidth  metres   0.012  at the top; laces have the colour of the trim
void AddShoes(Outfit& outfit, const Details& piece) {
    const Dye dye = outfit.DyeOf(piece["color"], "dark");
    const ShoeShape shape(piece.Choice("kind", {"pumps", "sneakers", "boots"}), piece.Number("height", 0.27f));
    outfit.Cover({[=](const Vertex& v) { return shape.Inside(v); }, [=](const Vertex& v) { return shape.Above(v); }, dye,
                  outfit.TrimOf(piece, 0.012f), shape.isBoot ? Panel::Leg : Panel::Plain});
    if (const JsonValue strap = piece["strap"])
        for (const int side : {0, 1}) DrawLine(outfit, Limb::Leg, side, {{0, 0.086f}, {180, 0.092f}, {360, 0.086f}}, 0.0095f, outfit.DyeOf(strap));
    const Dye sole = shape.isSneaker ? outfit.DyeOf({}, "sole") : Dye{dye.color * 0.62f};
    if (shape.isSneaker) AddToeCapAndLaces(outfit, shape, sole, outfit.DyeOf(piece["trim"], sole));
    const Color upper = shape.isSneaker ? sole.color : Maths::Lerp(sole.color, dye.color, 0.7f);  // makes the soles of all others look thin
    for (const int side : {0, 1}) outfit.Add(Sole(side, shape.isSneaker ? 0 : 0.0095f, sole, upper));
}

}  // namespace tools::figures
