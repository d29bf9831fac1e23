// Makes sleeves, gloves and the bags of a kimono's sleeves. Pieces.cpp lists these pieces.
#include "engine/core/Format.h"
#include "tools/figures/clothes/Pieces.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// The shape of a sleeve. `down` is the distance from the shoulder along the arm.
struct SleeveShape {
    static constexpr float Seam = 0.0095f;  // about so much of a sewn-on sleeve lies below the edge of the top

    float from, end, to;               // it begins at `from`; its cuff, if it has one, reaches from `end` to `to`
    float thick, puff, flare, widest;  // the options of the piece

    struct Row {
        float down, distance;  // distance: from the skin
        bool isCuff = false;
    };

    bool IsSewnOn() const { return from <= 0.01f; }  // those that begin lower leave the shoulder bare
    bool IsPuffed() const { return puff > 0.012f; }
    bool IsLong() const { return to > Elbow + 0.028f; }
    float Begin() const { return IsSewnOn() ? from + Seam : from; }
    float ShareAt(float down) const { return Maths::Clamp01((down - Begin()) / (end - Begin())); }
    float PuffedAt(float share) const { return IsSewnOn() ? std::min(1.0f, share * 9) : 1; }  // along the seam, it is as high as the top's cloth
    float DistanceAt(float down) const {
        if (IsSewnOn() && down <= Begin()) return std::max(0.001f, thick - 0.0045f);                   // well below the edge of the top
        const float share = ShareAt(down), half = std::pow(share, std::log(0.5f) / std::log(widest));  // half: is 0.5 at `widest`
        const float arch = std::max(0.0f, std::sin(half * Maths::Pi));
        const float sunk = IsSewnOn() ? 0.0028f * SmoothStep(0.035f, 0, down - Begin()) : 0;
        return thick - sunk + puff * PuffedAt(share) * std::pow(arch, 0.62f) + flare * share * share;
    }
    // How much the cloth is gathered there: 0 .. 1.
    float GathersAt(float down) const {
        const float share = ShareAt(down);
        return IsPuffed() ? PuffedAt(share) * SmoothStep(0.35f, 0, share) + SmoothStep(0.6f, 1, share) : 0;
    }

    // The rows of corners, from the top.
    std::vector<Row> Rows() const {
        std::vector<Row> rows{{from, DistanceAt(from)}};
        if (IsSewnOn()) rows.push_back({Begin(), DistanceAt(from)});
        for (const float share : RowShares())
            if (const float down = Begin() + (end - Begin()) * share; !IsLong() || std::abs(down - Elbow) > 0.035f)
                rows.push_back({down, DistanceAt(down)});
        if (IsLong()) AddElbow(rows);
        std::ranges::sort(rows, {}, &Row::down);
        if (to > end) AddCuff(rows);
        return rows;
    }

private:
    static constexpr float Elbow = ArmJoints::Elbow;

    // Where the rows are, as shares of the length. They are close together where the sleeve bends around the shoulder or is gathered.
    const std::vector<float>& RowShares() const {
        static const std::vector<float> puffed{0.03f, 0.14f, 0.34f, 0.58f, 0.80f, 0.94f, 1.0f}, plain{0.03f, 0.16f, 0.5f, 1.0f},
            lengthy{0.025f, 0.08f, 0.18f, 0.38f, 0.78f, 0.94f, 1.0f};
        return IsLong() ? lengthy : IsPuffed() ? puffed : plain;
    }
    void AddElbow(std::vector<Row>& rows) const {
        constexpr struct {
            float down, fold;  // from the elbow; how far the cloth stands out there
        } folds[] = {{-0.027f, 0.0005f}, {-0.0075f, 0.003f}, {0, 0.004f}, {0.0075f, 0.003f}, {0.027f, 0.0005f}};
        for (const auto& [down, fold] : folds) rows.push_back({Elbow + down, DistanceAt(Elbow + down) + fold});
    }
    void AddCuff(std::vector<Row>& rows) const {
        const float tight = (flare > 0 ? DistanceAt(end) : 0.0045f) + 0.0012f;
        rows.push_back({end, tight, true});
        rows.push_back({to, tight + flare * 0.1f, true});
    }
};

// An arm, and the directions from its middle in which a sleeve has its corners: the first is ahead, then they go round away from the body.
struct ArmFrame {
    static constexpr int Corners = 16;
    // Limits in the armpit, where the arm has no surface: at the seam, and farther down.
    static constexpr float Farthest = 0.058f, FarthestBelow = 0.034f;

    Vector3 shoulder, direction;
    std::array<Vector3, Corners> across;

    explicit ArmFrame(int side) {
        const Bone& bone = Skeleton::Standard().bones[Bones::Side(Bones::UpperArmL, side)];
        shoulder = bone.at;
        direction = bone.turn * Vector3(1, 0, 0);
        const Vector3 ahead(0, 0, 1), outward = Maths::Cross(ahead, direction) * Bones::SignOf(side);
        for (int i = 0; i < Corners; ++i) across[i] = ahead * std::cos(2 * Maths::Pi * i / Corners) + outward * std::sin(2 * Maths::Pi * i / Corners);
    }
    // The middle of the arm. The shoulder slopes, so its middle is lower than the joint.
    Vector3 At(float down) const {
        const Vector3& outward = across[Corners / 4];
        return shoulder + direction * down - outward * (0.012f * SmoothStep(0.03f, -0.03f, down));
    }
    // The distance of the skin from the middle.
    float SkinAt(int corner, float down) const {
        constexpr float least = 0.002f;
        float radius = least;
        for (int step = 0; step < 12; ++step) {
            const float distance = DistanceToBody(At(down) + across[corner] * radius);
            radius = std::max(radius - distance, least);
            if (std::abs(distance) < 1e-4f || radius > Farthest) break;
        }
        return std::min(radius, Farthest);
    }
    // How far down the arm each corner is where it has this distance from the armhole's edge.
    std::array<float, Corners> Seam(float distance) const {
        std::array<float, Corners> seam;
        for (int i = 0; i < Corners; ++i) {
            float least = -0.06f, most = 0.040f;
            for (int step = 0; step < 9; ++step) {
                const float middle = (least + most) / 2;
                (Armhole(Vertex(At(middle) + across[i] * SkinAt(i, middle))) > distance ? least : most) = middle;
            }
            seam[i] = least;
        }
        return seam;
    }
};

// down: how far down the arm the vertex is. Near the seam it differs from that of its row, and a print goes straight round the arm.
Vector2 UvOf(const SleeveShape& shape, const SleeveShape::Row& row, float degrees, float down, const Dye& dye) {
    const float mirrored = std::min(degrees, 360 - degrees);
    if (!dye.HasFolds()) return SleevePatternUv(std::remainder(degrees - 90, 360.0f), down);
    if (row.isCuff) return {};
    if (shape.IsPuffed() && !shape.IsLong()) return OnPanel(Panel::Puff, mirrored, shape.ShareAt(row.down));
    return OnPanel(Panel::Sleeve, mirrored, row.down);
}

// Makes one sleeve. Its rows are numbered from the top, its corners as those of the ArmFrame.
class SleeveMaker {
public:
    SleeveMaker(const Outfit& outfit, int side, const SleeveShape& shape, const Dye& dye, const Dye& cuff)
        : outfit_(outfit), side_(side), shape_(shape), dye_(dye), cuff_(cuff), arm_(side), rows_(shape.Rows()) {
        for (const SleeveShape::Row& row : rows_) outside_.push_back(ClothesAt(90, row.down));
    }

    Solid Make() const {
        constexpr int corners = ArmFrame::Corners;
        const int count = int(rows_.size()), cuffs = int(std::ranges::count(rows_, true, &SleeveShape::Row::isCuff));
        Solid sleeve;
        const auto rows = sleeve.AddRows(count - cuffs, corners, Solid::Closed, dye_.material, [&](int row, int i) { return VertexAt(row, i); });
        sleeve.AddRows(cuffs, corners, Solid::Closed, cuff_.material, [&](int row, int i) { return VertexAt(count - cuffs + row, i); });
        sleeve.Face(rows[1][0], sleeve.vertices[rows[1][0]].at - sleeve.vertices[rows[1][corners / 2]].at);
        sleeve.AddRims(0.0035f, [&](int corner) { return corner >= (count - 1) * corners; });
        return sleeve;
    }

private:
    std::optional<Vertex> ClothesAt(float degrees, float down) const {
        return outfit_.Find(Limb::Arm, side_, degrees, std::max(down, 0.012f) / Wrist);
    }

    // How free the cloth is: 0 at the seam .. 1 farther down. Over a longer way, the cloth in the armpit would hang down from a raised arm.
    float FreeAt(float down) const { return SmoothStep(shape_.Begin(), shape_.Begin() + 0.03f, down); }

    // How far down the arm a corner is. The first rows of a sleeve that is sewn on follow the armhole.
    float DownAt(int row, int i) const {
        static const std::array<float, ArmFrame::Corners> sewn = ArmFrame(1).Seam(0.010f), edge = ArmFrame(1).Seam(0);
        const float down = rows_[row].down;
        if (!shape_.IsSewnOn()) return down;
        if (row == 0) return sewn[i];
        return down + (edge[i] - shape_.Begin()) * SmoothStep(0.11f, shape_.Begin(), down);
    }

    // The distance of the arm and its clothes from the middle, within the limits of the armpit.
    float RadiusAt(int i, float down, float free, const std::optional<Vertex>& worn) const {
        const Vector3& across = arm_.across[i];
        float radius = arm_.SkinAt(i, down);
        if (worn && down > 0.012f) radius = std::max(radius, Maths::Dot(worn->at - arm_.At(down), across));
        const float below = free * std::max(0.0f, -Maths::Dot(across, arm_.across[ArmFrame::Corners / 4]));
        return std::min(radius, Maths::Lerp(ArmFrame::Farthest, ArmFrame::FarthestBelow, below));
    }

    Vertex VertexAt(int number, int i) const {
        const SleeveShape::Row& row = rows_[number];
        const Dye& dye = row.isCuff ? cuff_ : dye_;
        const float degrees = 360.0f * i / ArmFrame::Corners, free = FreeAt(row.down), down = DownAt(number, i);
        const Vector3 middle = arm_.At(down), &across = arm_.across[i];
        const bool isAtSeam = shape_.IsSewnOn() && number < 3;  // there, the sleeve lies below the top
        const std::optional<Vertex> worn = isAtSeam ? std::nullopt : ClothesAt(degrees, down);
        const float radius = RadiusAt(i, down, free, worn);
        const float gathers = i % 2 && !row.isCuff ? shape_.GathersAt(row.down) : 0;
        Vertex v = worn && free > 0.99f ? *worn : SkinNear(middle + across * radius);
        v.at = middle + across * (radius + row.distance - 0.10f * shape_.puff * gathers);
        // At the seam, sleeves move with the skin, as the top does. Farther down, all sides go up with the arm, also in the armpit.
        if (outside_[number]) v.weights = {{v.weights, 1 - free}, {outside_[number]->weights, free}};
        v.normal = {};
        v.onBody = AtShoulder + row.down;
        v.Paint(dye.color * (1 - 0.08f * gathers), 0.9f * SmoothStep(shape_.from - 0.02f, shape_.from + 0.02f, row.down));
        v.uv = UvOf(shape_, row, degrees, down, dye);
        return v;
    }

    const Outfit& outfit_;
    const int side_;
    const SleeveShape& shape_;
    const Dye &dye_, &cuff_;
    const ArmFrame arm_;
    const std::vector<SleeveShape::Row> rows_;
    std::vector<std::optional<Vertex>> outside_;  // for each row, the clothes on the arm's outer side
};

}  // namespace

// Sleeves that are sewn on the top, or begin below the shoulder.
//   from       metres   -0.004 where they begin, from the shoulder; above 0.01 they leave it bare
//   length     share    0.25   where they end, as a share of the arm
//   thick      metres   0.0035 distance from the skin
//   puff       metres   0      how far they puff out
//   widest     share    0.5    where they puff out most, as a share of their length
//   flare      metres   0      how much they widen toward the cuff
//   trimWidth  metres   0.01   of the cuff
void AddSleeves(Outfit& outfit, const Details& piece) {
    const Trim cuff = outfit.TrimOf(piece, 0.010f);
    const Dye dye = outfit.DyeOf(piece["color"]);
    const float to = piece.Number("length", 0.25f) * Wrist;
    const SleeveShape shape{.from = piece.Number("from", -0.004f),
                            .end = to - cuff.width,
                            .to = to,
                            .thick = piece.Number("thick", 0.0035f),
                            .puff = piece.Number("puff", 0),
                            .flare = piece.Number("flare", 0),
                            .widest = piece.Number("widest", 0.5f)};
    // Sleeves that are sewn on also hide the skin at the seam.
    const float hides = shape.from + (shape.IsSewnOn() ? -0.015f : Outfit::SkinKept(shape.DistanceAt(shape.from)));
    outfit.Lay([=](const Vertex& v) { return IsArm(v) ? std::min({DownArm(v) - shape.from, to - DownArm(v), -Armhole(v) - 0.010f}) : FarOutside; },
               [=](const Vertex& v) { return shape.DistanceAt(DownArm(v)); },
               [=](const Vertex& v) {
                   return IsArm(v) ? std::min(DownArm(v) - hides, to - DownArm(v) - Outfit::SkinKept(shape.DistanceAt(to))) : FarOutside;
               });
    for (const int side : {0, 1}) outfit.Add(SleeveMaker(outfit, side, shape, dye, cuff.dye).Make());
    outfit.puff = shape.puff;
}

// Gloves with or without fingers.
//   length     share    0.2    how much of the arm they cover, from the wrist up
//   to         metres   1      how far beyond the wrist they end; with 0.02, fingers stay bare
//   trimWidth  metres   0.01
void AddGloves(Outfit& outfit, const Details& piece) {
    const float from = Wrist * (1 - piece.Number("length", 0.2f)), to = Wrist + piece.Number("to", 1);
    const auto inside = [=](const Vertex& v) { return IsArm(v) ? std::min(DownArm(v) - from, to - DownArm(v)) : FarOutside; };
    const auto above = [=](const Vertex& v) {  // thin on fingers, which would grow together to a mitten
        return Maths::Lerp(0.0016f, 0.0004f, SmoothStep(Wrist + 0.05f, Wrist + 0.10f, DownArm(v))) +
               0.0016f * SmoothStep(from + 0.03f, from, DownArm(v));
    };
    outfit.Cover({inside, above, outfit.DyeOf(piece["color"]), outfit.TrimOf(piece, 0.010f)});
}

// Adds a chain of bones by which one end of a drop swings. root: where it hangs on the forearm
static std::vector<int> HangDrop(Outfit& outfit, int side, const char* end, Vector3 root, Vector3 down, float length) {
    SwayChain& chain = outfit.drops.emplace_back(SwayChain{.stiff = 0.0007f, .drag = 0.2f, .radius = 0.02f});
    int parent = Bones::Side(Bones::ForearmL, side);
    const Vector3 forearm = Skeleton::Standard().bones[parent].turn * Vector3(1, 0, 0);
    for (int i = 0; i <= 2; ++i) {
        const std::string name = Format("SLEEVE_{0}{1}_{2}", end, Bones::SuffixOf(side), i + 1);
        parent = outfit.skeleton.Add(name, parent, root + down * (length * 0.5f * i), down, forearm);
        chain.bones.push_back(parent);
    }
    return chain.bones;
}

static Solid MakeDrop(Outfit& outfit, int side, const Details& piece) {
    const float from = piece.Number("from", 0.5f), to = piece.Number("to", 0.9f), length = piece.Number("length", 0.2f);
    const Dye dye = outfit.DyeOf(piece["color"]);
    const Color end = outfit.DyeOf(piece["fade"], dye).color;
    Trim trim = outfit.TrimOf(piece, 0.014f);
    trim.dye = outfit.DyeOf(piece["trim"], dye);   // its last column closes the bag, even if there is no trim
    constexpr int cloth = 5, columns = cloth + 2;  // columns along the forearm; the last two are the trim
    // Corners down one side, and around both.
    constexpr int rows = 4, around = 2 * rows + 2;
    // 0 near the elbow .. 1 at the wrist
    const auto alongAt = [](int column) { return std::min(1.0f, float(column) / (cloth - 1)); };
    std::vector<Vertex> tops;  // where each column hangs
    for (int column = 0; column < columns; ++column) {
        const float where = column == columns - 1 ? to : Maths::Lerp(from, to - trim.width / Wrist, alongAt(column));
        tops.push_back(Found(outfit.Find(Limb::Arm, side, 215, where)));
    }
    const Vector3 forearm = Skeleton::Standard().bones[Bones::Side(Bones::ForearmL, side)].turn * Vector3(1, 0, 0), &outward = tops[cloth / 2].normal;
    const Vector3 down = Maths::Normalize(outward - forearm * Maths::Dot(outward, forearm)), across = Maths::Cross(forearm, down);
    // Both ends have their own bones: from a raised forearm, a drop hangs down as a narrow strip, instead of standing off like a board.
    const std::vector<int> atElbow = HangDrop(outfit, side, "ELBOW", tops.front().at, down, length);
    const std::vector<int> atWrist = HangDrop(outfit, side, "WRIST", tops.back().at, down, length);
    const auto weightsAt = [&](const Weights& arm, float along, float depth) {
        // How much it follows the chains, and their second bones.
        const float first = SmoothStep(0, 0.45f, depth), second = SmoothStep(0.4f, 0.9f, depth);
        const auto hanging = [&](const std::vector<int>& bones) { return Weights{{bones[0], 1 - second}, {bones[1], second}}; };
        return Weights{{arm, 1 - first}, {hanging(atElbow), first * (1 - along)}, {hanging(atWrist), first * along}};
    };
    const auto vertexAt = [&](int column, int i) {  // i: down at one side, and up at the other
        const bool isBack = i > rows, isCloth = column < cloth;
        const float along = alongAt(column), depth = float(isBack ? 2 * rows + 1 - i : i) / rows;  // depth: 0 at the forearm .. 1 at the lower end
        const float round = 1 - 0.16f * std::pow(std::abs(2 * along - 1), 4.0f);                   // its lower corners are rounded
        Vertex v = tops[column];
        v.at += down * (length * depth * round - 0.010f) + across * ((isBack ? -1 : 1) * (0.016f - 0.010f * depth));
        v.normal = {};
        v.weights = weightsAt(v.weights, along, depth);
        v.Paint((isCloth ? Maths::Lerp(dye.color, end, SmoothStep(0.3f, 1, depth)) : trim.dye.color) * (isBack ? 0.9f : 1.0f), 0.9f);
        v.uv = dye.PatternUv(along * 2, depth * length * PrintsPerMetre);
        return v;
    };
    Solid drop;
    const auto close = [&](const std::vector<int>& ring, Solid::End end) {  // plain: a print would be drawn out along these narrow ends
        std::vector<int> plain;
        for (const int corner : ring) {
            Vertex v = drop.vertices[corner];
            v.uv = {};
            plain.push_back(drop.Add(v));
        }
        drop.Cap(plain, end, int(Cloth::Fabric));
    };
    std::vector<int> last, next(around);
    for (int column = 0; column < columns; ++column, last = next) {
        for (int i = 0; i < around; ++i) next[i] = drop.Add(vertexAt(column, i));
        if (column == 0) close(next, Solid::First);
        else if (column != cloth) drop.Bridge(last, next, Solid::Closed, (column < cloth ? dye : trim.dye).material);
    }
    close(last, Solid::Last);
    drop.Face(cloth / 2 * around + 1, across);
    return drop;
}

// The lower part of a kimono's sleeves: bags that hang from the forearms.
//   from       share    0.5    of the arm, where they begin
//   to         share    0.9    where they end
//   length     metres   0.2    how far they hang down
//   fade       colour   color  toward the lower end
//   trimWidth  metres   0.014  at the wrist
void AddDrop(Outfit& outfit, const Details& piece) {
    for (const int side : {0, 1}) outfit.Add(MakeDrop(outfit, side, piece));
}

}  // namespace tools::figures
