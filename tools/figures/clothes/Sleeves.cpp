// The part of Tailor that makes sleeves.
#include "tools/figures/clothes/Tailor.h"

#include "tools/figures/body/Flesh.h"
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
    float Gathers(float along) const { return IsPuffed() ? Risen(Share(along)) * SmoothStep(0.35f, 0, Share(along)) + SmoothStep(0.6f, 1, Share(along)) : 0; }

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
        const Bone& bone = Skeleton::Standard().bones[Bones::Side(Bones::KataL, side)];
        shoulder = bone.at, way = bone.turn * Vector3(1, 0, 0);
        const Vector3 ahead(0, 0, 1), outer = Maths::Cross(ahead, way) * (side ? 1.0f : -1.0f);
        for (int i = 0; i < Around; ++i) across[i] = ahead * std::cos(2 * Maths::Pi * i / Around) + outer * std::sin(2 * Maths::Pi * i / Around);
    }
    Vector3 At(float along) const { return shoulder + way * along; }
    // How far the skin is from the middle.
    float SkinAt(int i, float along) const {
        float radius = 0.002f;
        for (int step = 0; step < 12; ++step) {
            const float far = AboveFlesh(At(along) + across[i] * radius);
            radius -= far;
            if (std::abs(far) < 1e-4f || radius > Farthest) break;
        }
        return std::min(radius, Farthest);
    }
    // How far along the arm a sleeve is, on each side, where the armhole's edge is so many metres away. armhole: positive on the trunk's side
    std::array<float, Around> Seam(float (*armhole)(const Vertex&), float away) const {
        std::array<float, Around> seam;
        for (int i = 0; i < Around; ++i) {
            float least = -0.06f, most = 0.040f;
            for (int step = 0; step < 9; ++step) {
                const float middle = (least + most) / 2;
                (armhole(Vertex(At(middle) + across[i] * SkinAt(i, middle))) > away ? least : most) = middle;
            }
            seam[i] = least;
        }
        return seam;
    }
};

}  // namespace

// length (where they end: 0..1 of the arm), puff, widest (where they puff out most: 0..1 of their length), flare (at the cuff), from (where they
// begin, in metres from the shoulder), thick, trim
void Tailor::Sleeves(const Details& piece) {
    const Trim trim = TrimOf(piece, 0.010f);
    const Dye dye = DyeOf(piece["color"]);
    const float to = piece.Number("length", 0.25f) * Wrist;
    const SleeveShape shape{piece.Number("from", -0.004f), to - trim.width, to,
                            piece.Number("thick", 0.0035f), piece.Number("puff", 0), piece.Number("flare", 0), piece.Number("widest", 0.5f)};
    const Field field = [=](const Vertex& v) { return IsArm(v) ? std::min({DownArm(v) - shape.from, to - DownArm(v), -Armhole(v) - 0.010f}) : -0.1f; };
    const Field told = [=](const Vertex& v) { return shape.Out(DownArm(v)); };
    RemoveBelow(field, told);
    constexpr int around = ArmFrame::Around;
    static const std::array<float, around> inside = ArmFrame(1).Seam(Armhole, 0.010f), edge = ArmFrame(1).Seam(Armhole, 0);
    const std::vector<SleeveShape::Row> rows = shape.Rows();
    for (const int side : {0, 1}) {
        const ArmFrame arm(side);
        Solid sleeve;
        std::vector<int> last;
        for (size_t row = 0; row < rows.size(); ++row) {
            const auto& [along, out, isCuff] = rows[row];
            // At the seam, sleeves move with the skin, as the top does. Farther down, all sides go up with the arm, also in the armpit.
            const std::optional<Found> outside = At(Limb::Arm, side, 90, std::max(along, 0.012f) / Wrist);
            const float free = SmoothStep(shape.from, shape.from + 0.05f, along), leans = shape.IsSewnOn() ? SmoothStep(0.11f, shape.Begin(), along) : 0;
            std::vector<int> next;
            for (int i = 0; i < around; ++i) {
                const float angle = 360.0f * i / around, mirrored = std::min(angle, 360 - angle);
                const float place = shape.IsSewnOn() && row == 0 ? inside[i] : along + (edge[i] - shape.Begin()) * leans;
                const Vector3 from = arm.At(place), across = arm.across[i];
                const std::optional<Found> cloth = At(Limb::Arm, side, angle, std::max(place, 0.012f) / Wrist);
                float radius = arm.SkinAt(i, place);
                if (cloth && place > 0.012f) radius = std::max(radius, Maths::Dot(cloth->at.at - from, across));
                const float below = free * std::max(0.0f, -Maths::Dot(across, arm.across[around / 4]));
                radius = std::min(radius, Maths::Lerp(ArmFrame::Farthest, ArmFrame::FarthestBelow, below));
                Vertex v = cloth && free > 0.99f ? cloth->at : SkinNear(from + across * radius);
                const float gathers = i % 2 && !isCuff ? shape.Gathers(along) : 0;
                v.at = from + across * (radius + out - 0.10f * shape.puff * gathers);
                if (outside) {
                    Weights weights;
                    weights.Add(v.weights, 1 - free), weights.Add(outside->at.weights, free);
                    v.weights = weights;
                }
                v.normal = v.bare = {};
                v.along = AtShoulder + along;
                v.color = isCuff ? trim.dye.color : dye.color * (1 - 0.08f * gathers);
                v.color.a = 0.9f * SmoothStep(shape.from - 0.02f, shape.from + 0.02f, along);
                // A pattern meets itself on the side of the body.
                if (!HasFolds((isCuff ? trim.dye : dye).material)) v.place = {std::remainder(angle - 90, 360.0f) / 134, along * 14};
                else if (isCuff) v.place = {};
                else if (shape.IsPuffed() && !shape.IsLong()) v.place = OnPanel(Panel::Puff, mirrored, shape.Share(along));
                else v.place = OnPanel(Panel::Sleeve, mirrored, along);
                next.push_back(sleeve.Add(v));
            }
            if (row && isCuff == rows[row - 1].isCuff) sleeve.Bridge(last, next, true, isCuff ? trim.dye.material : dye.material);
            last = next;
        }
        sleeve.Face(around, sleeve.vertices[around].at - sleeve.vertices[around + around / 2].at);
        sleeve.AddRims(0.0035f, [&](int corner) { return corner >= int(rows.size() - 1) * around; });
        clothes_.Append(sleeve);
    }
    const float hides = shape.from - (shape.IsSewnOn() ? 0.015f : -Below);  // sleeves that are sewn on also hide the skin at the seam
    hidden_.push_back([=](const Vertex& v) { return IsArm(v) ? std::min(DownArm(v) - hides, to - DownArm(v) - Below) : -0.1f; });
    worn_.push_back({field, told});
}

}  // namespace tools::figures
