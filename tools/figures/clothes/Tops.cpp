// Makes the piece "top". Pieces.cpp lists it.
#include "tools/figures/clothes/Pieces.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

constexpr int Sectors = 36;  // around the chest

// The chest's largest radius in each sector, smoothed as cloth is.
std::vector<float> ChestRadii() {
    std::vector<float> largest(Sectors);
    for (const Vertex& v : FineBody().vertices) {
        if (!IsTrunk(v) || v.at.y < 1.08f || v.at.y > 1.15f) continue;
        const float turn = std::atan2(v.at.x, v.at.z) / (2 * Maths::Pi) + 1;
        float& radius = largest[size_t(turn * Sectors) % Sectors];
        radius = std::max(radius, Maths::Length(Vector2(v.at.x, v.at.z)));
    }
    for (int round = 0; round < 3; ++round) {
        const std::vector<float> last = largest;
        for (int i = 0; i < Sectors; ++i) largest[i] = (last[(i + Sectors - 1) % Sectors] + 2 * last[i] + last[(i + 1) % Sectors]) / 4;
    }
    return largest;
}

// angle: radians from the front
float ChestRadius(float angle) {
    static const std::vector<float> radii = ChestRadii();
    // share: how far it is from the middle of one sector to that of the next
    const float position = (angle / (2 * Maths::Pi) + 1) * Sectors - 0.5f, share = position - std::floor(position);
    return radii[size_t(position) % Sectors] * (1 - share) + radii[(size_t(position) + 1) % Sectors] * share;
}

struct TopShape {
    std::string_view neck;
    float inset;                            // a vest leaves so much of the clothes below it free at neck and armholes
    float open, low, thick, hangs, blouse;  // the options of the piece
    float trim;                             // the trim's width
    float sleeves;                          // their length in metres; 0: there are none
    float cuff;

    // The distance from neckline and gap, and from the hem.
    float InFront(const Vertex& v) const {
        // Beside the neck, a jacket or a vest would come through the shirt's collar.
        const float free = open > 0 ? 0.014f : Maths::Lerp(0.8f, 1.5f, SmoothStep(1.20f, 1.24f, v.at.y)) * inset;
        return std::min(Neckline(v, neck) - (neck == "v" || neck == "round" ? free : 0), Gap(v, open));
    }
    float AboveHem(const Vertex& v) const { return IsArm(v) ? 1 : v.at.y - low; }  // sleeves may reach farther down than the hem
    float Edge(const Vertex& v) const { return std::min(InFront(v), AboveHem(v)); }

    // The distance from the skin.
    float Above(const Vertex& v) const {
        if (IsArm(v)) {
            const float down = sleeves > 0 ? Maths::Clamp01(DownArm(v) / sleeves) : 0;
            return thick + cuff * down * down;
        }
        return Maths::Lerp(std::min(thick, 0.003f), thick, SmoothStep(0, 0.025f, InFront(v))) + Bulge(v) + Loose(v);  // thin around the neck
    }
    // How far a blouse bulges above its hem.
    float Bulge(const Vertex& v) const {
        const float up = AboveHem(v), waves = 1 + 0.45f * std::sin(4 * std::atan2(v.at.x, v.at.z) + 1) * SmoothStep(0.12f, 0.04f, up);
        return blouse * waves * SmoothStep(trim, trim + 0.030f, up) * SmoothStep(0.13f, 0.05f, up);
    }
    // How far cloth is from the waist that falls straight down from the chest.
    float Loose(const Vertex& v) const {
        if (hangs <= 0) return 0;
        const float room = ChestRadius(std::atan2(v.at.x, v.at.z)) - Maths::Length(Vector2(v.at.x, v.at.z));
        const float atSides = 1 - 0.8f * SmoothStep(0.02f, 0.07f, std::abs(v.at.x)) * SmoothStep(1.09f, 1.03f, v.at.y);  // closer there
        // A blouse's hem is tight.
        const float atHem = blouse > 0 ? Maths::Lerp(0.25f, 1.0f, SmoothStep(0.5f * trim, trim + 0.040f, AboveHem(v))) : 1;
        return hangs * std::max(room, 0.0f) * SmoothStep(1.12f, 1.07f, v.at.y) * atSides * atHem;
    }
};

// at: the option "trimAt"
Field TrimmedEdge(const TopShape& top, std::string_view at) {
    if (at == "hem") return [=](const Vertex& v) { return top.AboveHem(v); };
    if (at == "neck") return [=](const Vertex& v) { return top.InFront(v); };
    if (at == "front") return [=](const Vertex& v) { return top.Edge(v); };
    if (at == "gap") return [=](const Vertex& v) { return std::min(Gap(v, top.open), top.AboveHem(v)); };
    return {};
}

}  // namespace

// Shirts, vests, jackets and the upper parts of dresses.
//   neck       word     round  round, high, v, square, sweet (two arches), bare (no shoulders), wide, collar (for one that is added later)
//   low        metres   0.985  height of its lower end
//   thick      metres   0.0035 distance from the skin
//   hangs      share    0      1: below the chest it falls straight down; 0: it follows the waist
//   blouse     metres   0      how far it bulges above its hem
//   open       metres   0      half the width of a gap in front, as that of a jacket
//   sleeves    share    0      their length, as a share of the arm
//   cuff       metres   0      how much the sleeves widen
//   trimWidth  metres   0.008
//   trimAt     word     all    all, hem, neck, front (all edges but the armholes), gap
void AddTop(Outfit& outfit, const Details& piece) {
    const std::string_view neck = piece.Choice("neck", {"round", "high", "v", "square", "sweet", "bare", "wide", "collar"});
    const float sleeves = piece.Number("sleeves", 0) * Wrist;
    const bool isBare = neck == "sweet" || neck == "bare", isVest = outfit.puff && sleeves <= 0;
    const TopShape top{.neck = neck,
                       .inset = isVest ? 0.013f : 0,
                       .open = piece.Number("open", 0),
                       .low = piece.Number("low", 0.985f),
                       .thick = piece.Number("thick", 0.0035f),
                       .hangs = piece.Number("hangs", 0),
                       .blouse = piece.Number("blouse", 0),
                       .trim = piece.Number("trimWidth", 0.008f),
                       .sleeves = sleeves,
                       .cuff = piece.Number("cuff", 0)};
    Trim trim = outfit.TrimOf(piece, 0.008f);
    trim.edge = TrimmedEdge(top, piece.Choice("trimAt", {"all", "hem", "neck", "front", "gap"}));
    const auto armhole = [=](const Vertex& v) {  // a vest leaves the shoulders free, but below them it reaches up to the sleeves
        return Armhole(v) - top.inset * Maths::Lerp(1, -0.4f, isBare ? 1 : SmoothStep(1.16f, 1.12f, v.at.y));
    };
    const auto inside = [=](const Vertex& v) {
        if (IsLeg(v)) return top.Edge(v);
        return std::min(top.Edge(v), sleeves > 0 && !isBare ? sleeves - DownArm(v) : armhole(v));
    };
    Field mitre;
    if (top.open > 0) mitre = [=](const Vertex& v) { return top.AboveHem(v) - std::abs(v.at.x) + top.open; };
    else if (trim.width > 0 && sleeves <= 0)  // else polygons that reach over its narrow shoulders, from trim to trim, would join them
        mitre = [=](const Vertex& v) { return IsLeg(v) ? FarOutside : top.InFront(v) - armhole(v); };
    const auto above = [=](const Vertex& v) { return top.Above(v); };
    outfit.Cover({inside, above, outfit.DyeOf(piece["color"]), trim, isBare ? Panel::Bodice : Panel::Shirt, true, mitre});
}

}  // namespace tools::figures
