// Makes sleeves and gloves.
#include "tools/figures/clothes/Pieces.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// The shape of a sleeve. Lengths are in metres; `along` is the distance from the shoulder.
struct SleeveShape {
    static constexpr float Seam = 0.0095f;  // about so much of a sewn-on sleeve lies below the edge of the top

    float from, end, to;  // it begins at `from`; its cuff, if it has one, reaches from `end` to `to`
    float thick, puff, flare, widest;  // widest: where it puffs out most, as a share of its length

    struct Row {
        float along, out;  // out: the distance from the skin
        bool isCuff = false;
    };

    bool IsSewnOn() const { return from <= 0.01f; }  // those that begin lower leave the shoulder bare
    float Begin() const { return IsSewnOn() ? from + Seam : from; }
    float Share(float along) const { return Maths::Clamp01((along - Begin()) / (end - Begin())); }
    float Out(float along) const {
        if (IsSewnOn() && along < Begin()) return std::max(0.001f, thick - 0.0028f);
        const float t = Share(along), round = std::sin(std::pow(t, std::log(0.5f) / std::log(widest)) * Maths::Pi);
        return thick + puff * Risen(t) * std::pow(std::max(0.0f, round), 0.62f) + flare * t * t;
    }
    float Risen(float t) const { return IsSewnOn() ? std::min(1.0f, t * 9) : 1; }  // along the seam, it is as high as the top's cloth
    bool IsPuffed() const { return puff > 0.012f; }
    bool IsLong() const { return to > 0.26f; }
    // How much the cloth is gathered there: 0 .. 1.
    float Gathers(float along) const {
        const float t = Share(along);
        return IsPuffed() ? Risen(t) * SmoothStep(0.35f, 0, t) + SmoothStep(0.6f, 1, t) : 0;
    }

    // The rows are close together where it bends around the shoulder, where a puffed sleeve is gathered, and at the elbow.
    std::vector<Row> Rows() const {
        constexpr float elbow = 0.232f;
        static const std::vector<float> puffed{0.03f, 0.14f, 0.34f, 0.58f, 0.80f, 0.94f, 1.0f}, plain{0.03f, 0.16f, 0.5f, 1.0f},
            lengthy{0.025f, 0.08f, 0.18f, 0.38f, 0.78f, 0.94f, 1.0f};
        std::vector<Row> rows{{from, Out(from)}};
        if (IsSewnOn()) rows.push_back({Begin(), Out(from)});
        for (const float t : IsLong() ? lengthy : IsPuffed() ? puffed : plain)
            if (const float along = Begin() + (end - Begin()) * t; !IsLong() || std::abs(along - elbow) > 0.035f) rows.push_back({along, Out(along)});
        if (IsLong())
            for (const auto& [off, fold] : {std::pair(-0.028f, 0.0005f), {-0.010f, 0.003f}, {0.010f, 0.003f}, {0.028f, 0.0005f}})
                rows.push_back({elbow + off, Out(elbow + off) + fold});
        std::ranges::sort(rows, {}, &Row::along);
        if (to > end) {
            const float tight = (flare > 0 ? Out(end) : 0.0045f) + 0.0012f;
            rows.push_back({end, tight, true}), rows.push_back({to, tight + flare * 0.1f, true});
        }
        return rows;
    }
};

// The directions from the middle of an arm in which a sleeve has its corners: first ahead, then away from the body.
struct ArmFrame {
    static constexpr int Around = 16;
    static constexpr float Farthest = 0.058f, FarthestBelow = 0.034f;  // limits in the armpit, which has no end: at the seam, and farther down

    Vector3 shoulder, way;
    std::array<Vector3, Around> across;

    explicit ArmFrame(int side) {
        const Bone& bone = Skeleton::Standard().bones[Bones::Side(Bones::UpperArmL, side)];
        shoulder = bone.at, way = bone.turn * Vector3(1, 0, 0);
        const Vector3 ahead(0, 0, 1), outer = Maths::Cross(ahead, way) * Bones::SignOf(side);
        for (int i = 0; i < Around; ++i) across[i] = ahead * std::cos(2 * Maths::Pi * i / Around) + outer * std::sin(2 * Maths::Pi * i / Around);
    }
    Vector3 At(float along) const { return shoulder + way * along; }
    // How far the skin is from the middle.
    float SkinAt(int i, float along) const {
        float radius = 0.002f;
        for (int step = 0; step < 12; ++step) {
            const float far = DistanceToBody(At(along) + across[i] * radius);
            radius -= far;
            if (std::abs(far) < 1e-4f || radius > Farthest) break;
        }
        return std::min(radius, Farthest);
    }
    // How far along the arm a sleeve is, on each side, where the armhole's edge is so many metres away
    std::array<float, Around> Seam(float away) const {
        std::array<float, Around> seam;
        for (int i = 0; i < Around; ++i) {
            float least = -0.06f, most = 0.040f;
            for (int step = 0; step < 9; ++step) {
                const float middle = (least + most) / 2;
                (Armhole(Vertex(At(middle) + across[i] * SkinAt(i, middle))) > away ? least : most) = middle;
            }
            seam[i] = least;
        }
        return seam;
    }
};

// The body's nearest vertex.
const Vertex& SkinNear(Vector3 at) {
    static const std::vector<std::pair<Vector3, const Vertex*>> places = [] {
        std::vector<std::pair<Vector3, const Vertex*>> all;
        for (const Vertex& v : FineBody().vertices) all.emplace_back(v.at, &v);
        std::ranges::stable_sort(all, {}, [](const auto& place) { return place.first.y; });
        return all;
    }();
    const auto middle = std::ranges::lower_bound(places, at.y, {}, [](const auto& place) { return place.first.y; });
    const Vertex* nearest = nullptr;
    float least = 1e9f;
    const auto isTooFar = [&](const auto& place) {
        const Vector3 way = place.first - at;
        if (const float far = Maths::Dot(way, way); far < least) least = far, nearest = place.second;
        return way.y * way.y > least;
    };
    for (auto above = middle; above != places.end() && !isTooFar(*above);) ++above;
    for (auto below = middle; below != places.begin() && !isTooFar(*--below);) {}
    return *nearest;
}

Solid MakeSleeve(const Outfit& outfit, int side, const SleeveShape& shape, const Dye& dye, const Dye& cuff) {
    constexpr int around = ArmFrame::Around;
    static const std::array<float, around> sewn = ArmFrame(1).Seam(0.010f), edge = ArmFrame(1).Seam(0);
    const ArmFrame arm(side);
    const std::vector<SleeveShape::Row> rows = shape.Rows();
    std::vector<std::optional<Vertex>> outside;  // for each row, the cloth on the arm's outer side
    for (const SleeveShape::Row& row : rows) outside.push_back(outfit.Find(Limb::Arm, side, 90, std::max(row.along, 0.012f) / Wrist));
    const auto vertexAt = [&](int row, int i) {
        const auto& [along, out, isCuff] = rows[row];
        const Dye& cloth = isCuff ? cuff : dye;
        const float free = SmoothStep(shape.from, shape.from + 0.05f, along), leans = shape.IsSewnOn() ? SmoothStep(0.11f, shape.Begin(), along) : 0;
        const float angle = 360.0f * i / around, mirrored = std::min(angle, 360 - angle);
        const float place = shape.IsSewnOn() && row == 0 ? sewn[i] : along + (edge[i] - shape.Begin()) * leans;
        const Vector3 from = arm.At(place), across = arm.across[i];
        const std::optional<Vertex> worn = outfit.Find(Limb::Arm, side, angle, std::max(place, 0.012f) / Wrist);
        float radius = arm.SkinAt(i, place);
        if (worn && place > 0.012f) radius = std::max(radius, Maths::Dot(worn->at - from, across));
        const float below = free * std::max(0.0f, -Maths::Dot(across, arm.across[around / 4]));
        radius = std::min(radius, Maths::Lerp(ArmFrame::Farthest, ArmFrame::FarthestBelow, below));
        Vertex v = worn && free > 0.99f ? *worn : SkinNear(from + across * radius);
        const float gathers = i % 2 && !isCuff ? shape.Gathers(along) : 0;
        v.at = from + across * (radius + out - 0.10f * shape.puff * gathers);
        // At the seam, sleeves move with the skin, as the top does. Farther down, all sides go up with the arm, also in the armpit.
        if (outside[row]) v.weights = {{v.weights, 1 - free}, {outside[row]->weights, free}};
        v.normal = {};
        v.onBody = AtShoulder + along;
        v.Paint(cloth.color * (1 - 0.08f * gathers), 0.9f * SmoothStep(shape.from - 0.02f, shape.from + 0.02f, along));
        if (!cloth.HasFolds()) v.place = {std::remainder(angle - 90, 360.0f) / 134, along * 14};  // the pattern meets itself on the side of the body
        else if (isCuff) v.place = {};
        else if (shape.IsPuffed() && !shape.IsLong()) v.place = OnPanel(Panel::Puff, mirrored, shape.Share(along));
        else v.place = OnPanel(Panel::Sleeve, mirrored, along);
        return v;
    };
    const int count = int(rows.size()), cuffs = int(std::ranges::count(rows, true, &SleeveShape::Row::isCuff));
    Solid sleeve;
    sleeve.AddRows(count - cuffs, around, true, dye.material, vertexAt);
    sleeve.AddRows(cuffs, around, true, cuff.material, [&](int row, int i) { return vertexAt(count - cuffs + row, i); });
    sleeve.Face(around, sleeve.vertices[around].at - sleeve.vertices[around + around / 2].at);
    sleeve.AddRims(0.0035f, [&](int corner) { return corner >= (count - 1) * around; });
    return sleeve;
}

}  // namespace

// length (where they end: 0..1 of the arm), puff, widest (where they puff out most: 0..1 of their length), flare (at the cuff), from (where they
// begin, in metres from the shoulder), thick, trim
void AddSleeves(Outfit& outfit, const Details& piece) {
    const Trim trim = outfit.TrimOf(piece, 0.010f);
    const Dye dye = outfit.DyeOf(piece["color"]);
    const float to = piece.Number("length", 0.25f) * Wrist;
    const SleeveShape shape{.from = piece.Number("from", -0.004f), .end = to - trim.width, .to = to, .thick = piece.Number("thick", 0.0035f),
                            .puff = piece.Number("puff", 0), .flare = piece.Number("flare", 0), .widest = piece.Number("widest", 0.5f)};
    const float hides = shape.from - (shape.IsSewnOn() ? 0.015f : -Outfit::SkinKept);  // sleeves that are sewn on also hide the skin at the seam
    outfit.Lay([=](const Vertex& v) { return IsArm(v) ? std::min({DownArm(v) - shape.from, to - DownArm(v), -Armhole(v) - 0.010f}) : -0.1f; },
               [=](const Vertex& v) { return shape.Out(DownArm(v)); },
               [=](const Vertex& v) { return IsArm(v) ? std::min(DownArm(v) - hides, to - DownArm(v) - Outfit::SkinKept) : -0.1f; });
    for (const int side : {0, 1}) outfit.Add(MakeSleeve(outfit, side, shape, dye, trim.dye));
    outfit.hasSleeves = true;
}

// length (how much of the arm they cover, from the wrist up), fingers (false: they stay bare, and the gloves end `to` metres beyond the wrist), trim
void AddGloves(Outfit& outfit, const Details& piece) {
    const float from = Wrist * (1 - piece.Number("length", 0.2f)), to = piece["fingers"].Flag(true) ? 1.0f : Wrist + piece.Number("to", 0.0f);
    const auto inside = [=](const Vertex& v) { return IsArm(v) ? std::min(DownArm(v) - from, to - DownArm(v)) : -0.1f; };
    const auto above = [=](const Vertex& v) {  // thin on fingers, which would grow together to a mitten
        const float along = DownArm(v);
        return Maths::Lerp(0.0016f, 0.0004f, SmoothStep(Wrist + 0.05f, Wrist + 0.10f, along)) + 0.0016f * SmoothStep(from + 0.03f, from, along);
    };
    outfit.Cover({inside, above, outfit.DyeOf(piece["color"]), outfit.TrimOf(piece, 0.010f)});
}

// The lower part of a kimono's sleeves: bags that hang from the forearms. from, to (shares of the arm), length, fade (the colour toward the lower
// end), trim (at the wrist)
void AddDrop(Outfit& outfit, const Details& piece) {
    const float from = piece.Number("from", 0.5f), to = piece.Number("to", 0.9f), length = piece.Number("length", 0.2f);
    const Dye dye = outfit.DyeOf(piece["color"]);
    const Color end = outfit.DyeOf(piece["fade"], dye).color;
    const Trim trim = outfit.TrimOf(piece, 0.014f);
    constexpr int cloth = 5, columns = cloth + 2, rows = 4;  // the last two columns are the trim
    for (const int side : {0, 1}) {
        const int lower = Bones::Side(Bones::ForearmL, side);
        const Vector3 way = Skeleton::Standard().bones[lower].turn * Vector3(1, 0, 0);
        std::vector<Vertex> tops;
        for (int column = 0; column < columns; ++column) {
            const float along = column == columns - 1 ? to : Maths::Lerp(from, to - trim.width / Wrist, std::min(1.0f, float(column) / (cloth - 1)));
            tops.push_back(Found(outfit.Find(Limb::Arm, side, 215, along)));
        }
        const auto& [root, normal] = std::pair(tops[cloth / 2].at, tops[cloth / 2].normal);
        const Vector3 out = Maths::Normalize(normal - way * Maths::Dot(normal, way)), across = Maths::Cross(way, out);
        SwayChain& chain = outfit.drops.emplace_back();
        chain.stiff = 0.0007f, chain.drag = 0.2f, chain.radius = 0.02f;
        for (int i = 0, parent = lower; i <= 2; ++i) {
            const std::string name = (side ? "SLEEVE_R_" : "SLEEVE_L_") + std::to_string(i + 1);
            parent = outfit.skeleton.Add(name, parent, root + out * (length * 0.5f * i), out, way);
            chain.bones.push_back(parent);
        }
        Solid bag;
        std::vector<int> last;
        for (int column = 0; column < columns; ++column) {
            const bool isHem = column >= cloth;
            const float t = std::min(1.0f, float(column) / (cloth - 1));
            const float round = 1 - 0.16f * std::pow(std::abs(2 * t - 1), 4.0f);  // its lower corners are rounded
            std::vector<int> next;
            for (int i = 0; i <= 2 * rows + 1; ++i) {  // down at one side, and up at the other
                const bool isBack = i > rows;
                const float down = float(isBack ? 2 * rows + 1 - i : i) / rows;
                Vertex v = tops[column];
                v.at += out * (length * down * round - 0.010f) + across * ((isBack ? -1 : 1) * (0.016f - 0.010f * down));
                v.normal = {};
                const float first = SmoothStep(0, 0.45f, down), second = SmoothStep(0.4f, 0.9f, down);
                v.weights = {{v.weights, 1 - first}, {chain.bones[0], first * (1 - second)}, {chain.bones[1], first * second}};
                v.Paint((isHem ? trim.dye.color : Maths::Lerp(dye.color, end, SmoothStep(0.3f, 1, down))) * (isBack ? 0.9f : 1.0f), 0.9f);
                v.place = dye.PatternAt(t * 2, down * length * 14);
                next.push_back(bag.Add(v));
            }
            if (column == 0) bag.Cap(next, true, dye.material);
            else if (column != cloth) bag.Bridge(last, next, true, isHem ? trim.dye.material : dye.material);
            last = next;
        }
        bag.Cap(last, false, dye.material);
        const int corner = cloth / 2 * (2 * rows + 2) + 1;
        bag.Face(corner, across);
        outfit.Add(bag);
    }
}

}  // namespace tools::figures
