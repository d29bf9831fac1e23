// Makes the piece "collar" in all its kinds. Pieces.cpp lists it.
#include "tools/figures/clothes/Pieces.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

static constexpr float TrimWidth = 0.006f;  // the usual one of collars

// What she wears on chest and shoulders, at a distance from the middle of the neck. angle: radians from the front
static std::optional<Vertex> ClothesAt(const Outfit& outfit, float angle, float distance) {
    return outfit.FindEnd(Limb::Trunk, Vector3(0, Heights::Armpit + 0.01f, NeckMiddle) + OutwardAt(angle) * distance, {0, 1, 0});
}

// The largest distance up to this one at which she has a chest or shoulders.
static float DistanceOnClothes(const Outfit& outfit, float angle, float distance) {
    while (distance > 0 && !ClothesAt(outfit, angle, distance)) distance -= 0.003f;
    return distance;
}

struct ShirtCollar {
    float length, open, trimWidth;  // open: radians from the middle of the front to each of its ends
    bool isRound;

    float RadiusAt(float fromEnd) const;
    // A column of vertices from the neck outward: at the neck, in the middle, where the trim begins, and at the edge. angle: radians from the front
    std::array<Vertex, 4> ColumnAt(const Outfit& outfit, float angle) const;
};

// How far it reaches from the middle of the neck. fromEnd: radians from the nearer one of its ends in front
float ShirtCollar::RadiusAt(float fromEnd) const {
    if (isRound) {
        const float round = std::sqrt(1 - std::pow(1 - Maths::Clamp01(fromEnd / 0.5f), 2.0f));
        return 0.050f + (0.012f + length) * round * (0.4f + 0.6f * SmoothStep(1.7f, 0.7f, fromEnd));  // narrower on the shoulders
    }
    const float point = std::exp(-std::pow((fromEnd - 0.16f) / 0.30f, 2.0f));
    return 0.062f + length * (0.4f + 0.8f * point) - 0.012f * SmoothStep(0.15f, 0, fromEnd);
}

// Raises two vertices of a collar if the clothes between them would poke through it.
static void RaiseAbove(const std::optional<Vertex>& clothes, Vertex& inner, Vertex& outer) {
    const float missing = clothes ? clothes->at.y + 0.005f - (inner.at.y + outer.at.y) / 2 : 0;
    if (missing <= 0) return;
    inner.at.y += missing;
    outer.at.y += missing;
}

std::array<Vertex, 4> ShirtCollar::ColumnAt(const Outfit& outfit, float angle) const {
    const auto clothesAt = [&](float distance) { return ClothesAt(outfit, angle, distance); };
    const float fromEnd = std::abs(std::remainder(angle, 2 * Maths::Pi)) - open;
    // Puffed sleeves would swallow its edge: it ends beside them.
    constexpr float sleeves = 0.108f;  // how far to the side it may reach if they aren't puffed
    const float besideSleeves = (sleeves - outfit.puff.value_or(0)) / std::max(std::abs(std::sin(angle)), 0.01f);
    const float edge = DistanceOnClothes(outfit, angle, std::min(RadiusAt(fromEnd), besideSleeves));
    const float seam = edge - trimWidth * (isRound ? SmoothStep(0.15f, 0.4f, fromEnd) : 1);  // round ends have no trim where they meet
    // An open collar leaves the throat free.
    const float inner = NeckRadius + 0.003f + 0.012f * SmoothStep(0.2f, 0.35f, open) * SmoothStep(0.5f, 0, fromEnd);
    const float distances[] = {inner, (inner + seam) / 2, seam, edge};
    std::array<Vertex, 4> column;
    for (size_t row = 0; row < column.size(); ++row) {
        Vertex& v = column[row] = Found(clothesAt(distances[row]));
        const float outward = isRound && row > 1 ? 0.006f : 0.003f;  // round collars reach the steep part of the chest
        v.at += OutwardAt(angle) * outward + Vector3(0, row == 0 ? 0.012f : isRound ? 0.010f : 0.006f, 0);
        v.normal = {};
    }
    for (const size_t row : {1, 2}) RaiseAbove(clothesAt((distances[row - 1] + distances[row]) / 2), column[row - 1], column[row]);
    return column;
}

// A shirt's collar stands around the neck and lies on the shoulders. In front, it ends in two points.
//   length     metres   0.022  how wide it is
//   open       degrees  9      from the middle of the front to each of its ends
//   round      flag     false  its ends are round
static void AddShirtCollar(Outfit& outfit, const Details& piece) {
    constexpr int columns = 26;
    const Dye dye = outfit.DyeOf(piece["color"]);
    const Trim trim = outfit.TrimOf(piece, TrimWidth);
    const float length = piece.Number("length", 0.022f, 0, 0.3f), open = piece.Number("open", 9, 0, 90) * Maths::ToRadians;
    const ShirtCollar shape{length, open, trim.width, piece.Flag("round")};
    std::array<std::array<Vertex, 4>, columns> vertices;
    for (int i = 0; i < columns; ++i) {
        // Columns are closer together near its ends.
        const float even = float(i) / (columns - 1), share = even - 0.09f * std::sin(2 * Maths::Pi * even);
        vertices[i] = shape.ColumnAt(outfit, open + (2 * Maths::Pi - 2 * open) * share);
    }
    Solid collar;
    const auto rows = collar.AddRows(3, columns, Solid::Open, dye.material, [&](int row, int i) { return vertices[i][row].Paint(dye.color, 0.8f); });
    if (trim.width > 0)
        collar.AddRows(2, columns, Solid::Open, trim.dye.material, [&](int row, int i) { return vertices[i][row + 2].Paint(trim.dye.color, 0.8f); });
    collar.Face(rows[0][columns / 2], {0, 1, 0});
    if (trim.width > 0) {  // beside the neck, one sees its lower side, where a trim would look like a scrap of something else
        Solid inner = InnerSide(collar, 0.0015f);
        for (Vertex& v : inner.vertices) v.Paint(dye.color, 0);
        inner.SetMaterial(dye.material);
        outfit.Add(inner);
    }
    collar.AddRims(0.002f);
    outfit.Add(collar);
}

// A hood that hangs down her back. In front, it is a thick roll around the neck.
//   open       degrees  11.5   from the middle of the front to each of its ends
//   lining     colour   color  its inner side
static void AddHood(Outfit& outfit, const Details& piece) {
    constexpr int columns = 20;
    const float open = piece.Number("open", 11.5f) * Maths::ToRadians;
    const Dye dye = outfit.DyeOf(piece["color"]), lining = outfit.DyeOf(piece["lining"], dye);
    static constexpr struct {
        // clang-format off
        float distance;  // from the neck's middle, on what she wears
        Vector2 front;   // in front: how far outward and above that point the roll lies
        Vector2 back;    // behind: the distance from the neck's middle, and how far it is above the nape
    } rows[] = {
        {0.040f, {0, 0.004f}, {0.052f, 0.037f}},       // inner side
        {0.050f, {0.002f, 0.018f}, {0.066f, 0.067f}},
        {0.064f, {0.002f, 0.020f}, {0.094f, 0.059f}},  // the opening's rim
        {0.070f, {0.003f, 0.018f}, {0.114f, 0.029f}},
        {0.075f, {0.003f, 0.012f}, {0.118f, -0.017f}},
        {0.078f, {0.002f, 0.004f}, {0.104f, -0.075f}},  // the hanging bag
        {0.080f, {0, -0.002f}, {0.068f, -0.090f}},
    };
    // clang-format on
    const auto vertexAt = [&](int row, int i, const Color& color) {
        const auto& [distance, front, back] = rows[row];
        const float angle = open + (2 * Maths::Pi - 2 * open) * i / (columns - 1);
        const float hangs = SmoothStep(0.35f, 1, 0.5f - 0.5f * std::cos(angle));           // 0 in front .. 1 behind
        const float thickness = SmoothStep(0, 2.5f, float(std::min(i, columns - 1 - i)));  // both ends go down into the clothes
        const Vector3 outward = OutwardAt(angle);
        const float onClothes = DistanceOnClothes(outfit, angle, std::max(distance * (1 - 0.4f * hangs), NeckRadius + 0.006f));
        Vertex v = Found(ClothesAt(outfit, angle, onClothes));
        const Vector3 rolled = v.at + (outward * front.x + Vector3(0, front.y, 0)) * thickness - Vector3(0, 0.004f, 0) * (1 - thickness);
        const Vector3 hanging = Vector3(0, Heights::Nape + back.y, NeckMiddle) + outward * Vector3(1.1f, 0, 1) * back.x;
        v.at = Maths::Lerp(rolled, hanging, hangs);
        v.normal = {};
        v.Paint(color, 0.8f);
        return v;
    };
    Solid hood;  // lining and cloth meet at the second row
    hood.AddRows(2, columns, Solid::Open, lining.material, [&](int row, int i) {
        const float atEnd = SmoothStep(5, 2, float(std::min(i, columns - 1 - i)));  // there, a thin strip of lining would look torn
        return vertexAt(row, i, Maths::Lerp(lining.color * 0.92f, dye.color, atEnd));
    });
    const auto cloth =
        hood.AddRows(int(std::size(rows)) - 1, columns, Solid::Open, dye.material, [&](int row, int i) { return vertexAt(row + 1, i, dye.color); });
    hood.Face(cloth[1][columns / 2], {0, 1, 0});  // on the opening's rim
    outfit.Add(hood);
}

// The angle in degrees at which her clothes are at a distance from the edge of an open jacket. gap: half the width between its edges
static float AngleBesideGap(const Outfit& outfit, float gap, float distance, float height) {
    float inside = 0, outside = 0.09f;  // the jacket's edge is between these distances from the middle
    for (int step = 0; step < 12; ++step) {
        const float middle = (inside + outside) / 2;
        const Vertex v({middle, height, 0.08f});
        const bool isOnJacket = std::min(Neckline(v, "v"), Gap(v, gap)) > 0;
        (isOnJacket ? outside : inside) = middle;
    }
    float angle = 20;  // a first guess, which is corrected
    for (int step = 0; step < 4; ++step)
        if (const std::optional<Vertex> found = outfit.Find(Limb::Trunk, 1, angle, height))
            angle *= (outside + distance) / std::max(found->at.x, 0.001f);
    return angle;
}

// The parts of a jacket's collar that are turned back along its open front.
//   open       metres   0.026  as that of the jacket
//   length     metres   0.046  how wide they are at the top
static void AddLapels(Outfit& outfit, const Details& piece) {
    constexpr float low = Heights::Waist + 0.07f, high = Heights::Chest + 0.017f;
    const float gap = piece.Number("open", 0.026f), length = piece.Number("length", 0.046f, 0, 0.3f);
    const auto angleAt = [&](float distance, float height) { return AngleBesideGap(outfit, gap, distance, height); };
    std::vector<Vector3> rows{{angleAt(0.72f * length, high + 0.004f), angleAt(1.04f * length, high + 0.004f), high + 0.004f}};
    for (const float share : {0.88f, 0.7f, 0.52f, 0.34f, 0.18f, 0.10f}) {
        const float height = Maths::Lerp(low, high, share);
        rows.push_back({angleAt(-0.001f, height), angleAt(length * std::pow(share, 0.8f), height), height});
    }
    Sew(outfit, rows, true, 0.0050f, outfit.DyeOf(piece["color"]), outfit.TrimOf(piece, TrimWidth));
}

// A sailor's collar is wide on her back. In front, it runs down to a point.
//   length     metres   0.09   how far it hangs down her back: 0.04 or more
static void AddSailorCollar(Outfit& outfit, const Details& piece) {
    constexpr float point = Heights::Chest - 0.005f;
    const float length = piece.Number("length", 0.09f, 0.04f, 0.3f);
    const auto fromSide = [](const Vertex& v) { return 0.072f + 0.007f * SmoothStep(-0.06f, 0.06f, v.at.z) - std::abs(v.at.x); };
    const auto inside = [=](const Vertex& v) {
        if (IsLeg(v)) return FarOutside;
        const float x = std::abs(v.at.x), front = SmoothStep(-0.02f, 0.015f, v.at.z);
        const float hemBehind = Heights::Nape - std::max(length * SmoothStep(-0.015f, -0.035f, v.at.z), 0.04f),
                    hemInFront = point + (x - 0.004f) * 0.35f - 0.012f;
        const float aboveHem = v.at.y - (front > 0.5f ? hemInFront : hemBehind);
        return std::min({AroundNeck(v, point, 1.15f), aboveHem, fromSide(v), 0.003f - DownArm(v)});
    };
    // On the shoulders, polygons would reach from the trim at the neck to that at the side, and join them.
    const auto middle = [=](const Vertex& v) { return AroundNeck(v, point, 1.15f) - fromSide(v); };
    outfit.Cover(
        {inside, [](const Vertex&) { return 0.0075f; }, outfit.DyeOf(piece["color"]), outfit.TrimOf(piece, TrimWidth), Panel::Plain, false, middle});
}

// A band around the neck, from the height `low` up. falls: how steeply its lower edge falls toward the front
//   length     metres   0.030  its height; 0.012 for a choker
static void AddNeckband(Outfit& outfit, const Details& piece, float low, float usualLength, float falls) {
    const float high = low + piece.Number("length", usualLength, 0.001f, 0.3f);
    const auto inside = [=](const Vertex& v) {
        return IsTrunk(v) ? std::min(v.at.y - low + falls * std::max(v.at.z, 0.0f), high - v.at.y) : FarOutside;
    };
    const auto above = [=](const Vertex& v) { return 0.00125f * (1 + std::sin(Maths::Clamp01((v.at.y - low) / (high - low)) * Maths::Pi)); };
    Trim trim = outfit.TrimOf(piece, TrimWidth);
    trim.raised = 0;  // else it would stand out from the neck, and hide the cloth of a narrow band
    outfit.Cover({inside, above, outfit.DyeOf(piece["color"]), trim, Panel::Plain, false});
}

// The further options of each kind are listed above its function.
//   kind       word     sailor  sailor, shirt, stand (a band around the neck), cape, choker (a narrow band), hood, lapels
//   trimWidth  metres   0.006   hoods have no trim
void AddCollar(Outfit& outfit, const Details& piece) {
    const std::string_view kind = piece.Choice("kind", {"sailor", "shirt", "stand", "cape", "choker", "hood", "lapels"});
    if (kind == "sailor") AddSailorCollar(outfit, piece);
    if (kind == "shirt") AddShirtCollar(outfit, piece);
    if (kind == "stand") AddNeckband(outfit, piece, Heights::Neck, 0.030f, 0.25f);
    if (kind == "cape") AddShoulderCape(outfit, piece);
    if (kind == "choker") AddNeckband(outfit, piece, Heights::Neck + 0.023f, 0.012f, 0);
    if (kind == "hood") AddHood(outfit, piece);
    if (kind == "lapels") AddLapels(outfit, piece);
}

}  // namespace tools::figures
