// Makes collars, hoods and small capes.
#include "tools/figures/clothes/Pieces.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

// How far a place is from the middle of the arm, away from the body.
static float OutsideArm(const Vertex& v) {
    const Bone& arm = Skeleton::Standard().bones[Bones::UpperArmR];
    const Vector3 outer = Maths::Cross({0, 0, 1}, arm.turn * Vector3(1, 0, 0));
    return Maths::Dot(Vector3(std::abs(v.at.x), v.at.y, v.at.z) - arm.at, outer);
}

// A shirt's collar stands around the neck and lies on the shoulders. In front, it ends in two points, or is round.
static Solid ShirtCollar(const Outfit& outfit, float length, float open, bool isRound, const Dye& dye, const Trim& trim) {
    constexpr int around = 26;
    constexpr float back = -0.021f, stands = 0.044f;  // the neck's middle; how wide it is there
    const float gap = open * Maths::ToRadians;
    const int rows = trim.width > 0 ? 5 : 3;  // at the neck, in the middle, at the edge; then the trim, whose first corners are those of the edge
    std::vector<std::vector<Vertex>> columns;
    for (int i = 0; i < around; ++i) {
        const float share = float(i) / (around - 1), angle = gap + (2 * Maths::Pi - 2 * gap) * (share - 0.09f * std::sin(2 * Maths::Pi * share));
        const Vector3 out(std::sin(angle), 0, std::cos(angle));
        const float front = std::abs(std::remainder(angle, 2 * Maths::Pi)) - gap, point = std::exp(-std::pow((front - 0.16f) / 0.30f, 2.0f));
        float wide = 0.062f + length * (0.4f + 0.8f * point) - 0.012f * SmoothStep(0.15f, 0, front);
        if (isRound) {
            const float round = std::sqrt(1 - std::pow(1 - Maths::Clamp01(front / 0.5f), 2.0f));
            wide = 0.050f + (0.012f + length) * round * (0.4f + 0.6f * SmoothStep(1.7f, 0.7f, front));  // narrower on the shoulders
        }
        const auto on = [&](float far) { return outfit.FindEnd(Limb::Trunk, Vector3(0, 1.14f, back) + out * far, {0, 1, 0}); };
        while (!on(wide)) wide -= 0.003f;  // a wide collar ends where the back does
        const float sewn = wide - trim.width * (isRound ? SmoothStep(0.15f, 0.4f, front) : 1);  // round halves have no trim where they meet
        const float places[] = {stands, (stands + sewn) / 2, sewn, sewn, wide};
        std::vector<Vertex>& column = columns.emplace_back();
        for (int row = 0; row < rows; ++row) {
            Vertex v = row == 3 ? column.back() : Found(on(places[row]));
            if (row != 3) v.at += out * 0.003f + Vector3(0, row ? isRound ? 0.010f : 0.006f : 0.012f, 0);
            v.normal = {};
            v.Paint(row < 3 ? dye.color : trim.dye.color, 0.8f);
            if (row == 1 || row == 2) {  // it lies above what stands out between two rows
                Vertex& inner = column.back();
                const std::optional<Vertex> between = on((places[row - 1] + places[row]) / 2);
                const float sunk = between ? between->at.y + 0.005f - (inner.at.y + v.at.y) / 2 : 0;
                if (sunk > 0) inner.at.y += sunk, v.at.y += sunk;
            }
            column.push_back(v);
        }
    }
    Solid collar;
    collar.AddRows(3, around, false, dye.material, [&](int row, int i) { return columns[i][row]; });
    if (trim.width > 0) collar.AddRows(2, around, false, trim.dye.material, [&](int row, int i) { return columns[i][3 + row]; });
    collar.Face(around / 2, {0, 1, 0});
    collar.AddRims(0.002f);
    return collar;
}

// A hood that hangs down her back. In front, it is a thick roll around the neck.
static Solid Hood(const Outfit& outfit, float open, const Dye& dye, const Dye& lining) {
    constexpr int around = 20;
    constexpr float back = -0.022f;  // the neck's middle
    const float gap = open * Maths::ToRadians;
    constexpr struct {
        float far;      // from the neck's middle, on what she wears
        Vector2 front;  // how far out and up of there
        Vector2 rear;   // how far out, and the height
    } rows[] = {{0.040f, {0, 0.004f}, {0.052f, 1.262f}}, {0.050f, {0.002f, 0.018f}, {0.066f, 1.292f}}, {0.064f, {0.002f, 0.020f}, {0.094f, 1.284f}},
                {0.070f, {0.003f, 0.018f}, {0.114f, 1.254f}}, {0.075f, {0.003f, 0.012f}, {0.118f, 1.208f}},
                {0.078f, {0.002f, 0.004f}, {0.104f, 1.150f}}, {0.080f, {0, -0.002f}, {0.068f, 1.135f}}};
    const auto vertexAt = [&](int row, int i, const Color& color) {
        const float angle = gap + (2 * Maths::Pi - 2 * gap) * i / (around - 1), behind = SmoothStep(0.35f, 1, 0.5f - 0.5f * std::cos(angle));
        const float begins = SmoothStep(0, 2.5f, float(std::min(i, around - 1 - i)));
        const Vector3 out(std::sin(angle), 0, std::cos(angle));
        const auto& [far, front, rear] = rows[row];
        Vertex v = Found(outfit.FindEnd(Limb::Trunk, Vector3(0, 1.14f, back) + out * std::max(far * (1 - 0.4f * behind), 0.047f), {0, 1, 0}));
        const Vector3 soft = v.at + (out * front.x + Vector3(0, front.y, 0)) * begins;
        const Vector3 hanging = Vector3(0, rear.y, back) + out * Vector3(1.1f, 0, 1) * rear.x;
        v.at = Maths::Lerp(soft, hanging, behind);
        v.normal = {};
        v.Paint(color, 0.8f);
        return v;
    };
    Solid hood;  // lining and cloth meet at the second row
    hood.AddRows(2, around, false, lining.material, [&](int row, int i) { return vertexAt(row, i, lining.color * 0.92f); });
    hood.AddRows(int(std::size(rows)) - 1, around, false, dye.material, [&](int row, int i) { return vertexAt(row + 1, i, dye.color); });
    hood.Face(3 * around + around / 2, {0, 1, 0});
    return hood;
}

// The part of a jacket's collar that is turned back along its open front, from the height `low` up to a point.
static void SewLapels(Outfit& outfit, float open, float low, float length, const Dye& dye, const Trim& trim) {
    constexpr float high = 1.182f;
    // The angle in degrees at which what she wears is so far beside the jacket's edge.
    const auto beside = [&](float far, float y) {
        float inside = 0, outside = 0.09f;
        for (int step = 0; step < 12; ++step) {
            const float middle = (inside + outside) / 2;
            const Vertex v({middle, y, 0.08f});
            (std::min(Neckline(v, "v"), Gap(v, open)) > 0 ? outside : inside) = middle;
        }
        float angle = 20;
        for (int step = 0; step < 4; ++step)
            if (const std::optional<Vertex> found = outfit.Find(Limb::Trunk, 1, angle, y)) angle *= (outside + far) / std::max(found->at.x, 0.001f);
        return angle;
    };
    std::vector<Vector3> rows{{beside(0.72f * length, high + 0.004f), beside(1.04f * length, high + 0.004f), high + 0.004f}};
    for (const float share : {0.88f, 0.7f, 0.52f, 0.34f, 0.18f, 0.10f}) {
        const float y = Maths::Lerp(low, high, share);
        rows.push_back({beside(-0.001f, y), beside(length * std::pow(share, 0.8f), y), y});
    }
    Sew(outfit, rows, true, 0.0035f, dye, trim);
}

// A sailor's collar hangs down only at the back. In front, it runs down to a point.
static void AddSailorCollar(Outfit& outfit, const Details& piece) {
    const float depth = piece.Number("length", 0.09f);
    const auto inside = [=](const Vertex& v) {
        if (IsLeg(v)) return -0.1f;
        constexpr float point = 1.160f;
        const float x = std::abs(v.at.x), front = SmoothStep(-0.02f, 0.015f, v.at.z);
        const float behind = 1.225f - depth * SmoothStep(-0.015f, -0.035f, v.at.z), ahead = point + (x - 0.004f) * 0.35f - 0.012f;
        return std::min({AroundNeck(v, point, 1.15f), v.at.y - (front > 0.5f ? ahead : behind), 0.084f + 0.007f * front - x, 0.003f - DownArm(v)});
    };
    outfit.Cover({inside, [](const Vertex&) { return 0.0075f; }, outfit.DyeOf(piece["color"]), outfit.TrimOf(piece, 0.006f), Panel::Plain, false});
}

// A small cape lies over the shoulders and reaches the sleeves.
static void AddShoulderCape(Outfit& outfit, const Details& piece) {
    const float depth = piece.Number("length", 0.12f), sleeves = piece.Number("sleeves", depth * 0.9f), middle = Heights::Shoulders - depth;
    const auto edge = [=](const Vertex& v) {
        if (IsLeg(v)) return -0.1f;
        const float hem = Maths::Lerp(middle, std::min(middle, 1.148f), SmoothStep(0.03f, 0.105f, std::abs(v.at.x)));
        return std::min({AroundNeck(v, 1.160f + 0.05f, 1.15f), v.at.y - (hem - 0.8f * std::max(DownArm(v), 0.0f)), sleeves - DownArm(v)});
    };
    const auto inside = [=](const Vertex& v) {  // nothing of it lies in the armpit, where it would come out below
        return std::min(edge(v), std::max({std::abs(v.at.z + 0.015f) - 0.024f, OutsideArm(v) + 0.016f, 0.097f - std::abs(v.at.x)}));
    };
    const auto above = [=](const Vertex& v) {
        return 0.0075f + (0.020f * SmoothStep(Heights::Shoulders, middle, v.at.y) + 0.016f * Maths::Clamp01(DownArm(v) * 8));
    };
    Trim trim = outfit.TrimOf(piece, 0.006f);
    trim.edge = edge;
    outfit.Cover({inside, above, outfit.DyeOf(piece["color"]), trim, Panel::Plain, false});
}

// A band around the neck, from the height `low`. falls: how steeply its lower edge falls toward the front
static void AddNeckband(Outfit& outfit, const Details& piece, float low, float length, float falls) {
    const float high = low + piece.Number("length", length);
    const auto inside = [=](const Vertex& v) { return IsTrunk(v) ? std::min(v.at.y - low + falls * std::max(v.at.z, 0.0f), high - v.at.y) : -0.1f; };
    const auto above = [=](const Vertex& v) { return 0.00125f * (1 + std::sin(Maths::Clamp01((v.at.y - low) / (high - low)) * Maths::Pi)); };
    outfit.Cover({inside, above, outfit.DyeOf(piece["color"]), outfit.TrimOf(piece, 0.006f), Panel::Plain, false});
}

// kind: sailor, shirt (open: degrees from its middle to its points; round: true without points), stand, cape (sleeves: how far it goes down the
// arms), choker, hood (open, as well; lining: its inner colour), lapels (open: as that of the jacket; low: where they begin); length, trim
void AddCollar(Outfit& outfit, const Details& piece) {
    const std::string_view kind = piece.Choice("kind", {"sailor", "shirt", "stand", "cape", "choker", "hood", "lapels"});
    if (kind == "sailor") return AddSailorCollar(outfit, piece);
    if (kind == "cape") return AddShoulderCape(outfit, piece);
    if (kind == "stand") return AddNeckband(outfit, piece, Heights::Neck, 0.030f, 0.25f);
    if (kind == "choker") return AddNeckband(outfit, piece, 1.285f, 0.012f, 0);
    const Dye dye = outfit.DyeOf(piece["color"]);
    const Trim trim = outfit.TrimOf(piece, 0.006f);
    if (kind == "hood") outfit.Add(Hood(outfit, piece.Number("open", 11.5f), dye, outfit.DyeOf(piece["lining"], dye)));
    else if (kind == "lapels") SewLapels(outfit, piece.Number("open", 0.026f), piece.Number("low", 1.07f), piece.Number("length", 0.046f), dye, trim);
    else outfit.Add(ShirtCollar(outfit, piece.Number("length", 0.022f, 0, 0.3f), piece.Number("open", 9), piece.Flag("round"), dye, trim));
}

}  // namespace tools::figures
