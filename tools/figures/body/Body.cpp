#include "tools/figures/body/Body.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

constexpr int TrunkSides = 16, LimbSides = 10;
constexpr float HipHeight = 0.862f;

// Heights of the trunk's rings, from above the legs to the head
constexpr float TrunkRows[] = {0.872f, 0.905f, 0.945f, 0.990f, 1.030f, 1.064f, 1.094f, 1.126f, 1.158f,
                               1.182f, 1.208f, 1.232f, 1.246f, 1.262f, 1.286f, 1.318f, 1.362f};
constexpr int FirstArmRow = 8, LastArmRow = 11;  // the rings that the arms join

Weights TrunkWeights(Vector3 at) {
    const int side = at.x > 0;
    Weights w;
    const Skeleton& s = Skeleton::Standard();
    static const int neck = s.Find("KUBI_RT"), armpits[] = {s.Find("WAKI_L"), s.Find("WAKI_R")},
                     creases[] = {s.Find("HIPCREASE_L"), s.Find("HIPCREASE_R")}, seats[] = {s.Find("SHIRI_L"), s.Find("SHIRI_R")};
    float rest = 1;
    const auto take = [&](int bone, float share) { w.Add(bone, rest * share), rest *= 1 - share; };
    take(neck, SmoothStep(Heights::Shoulders, 1.30f, at.y) * 0.9f);
    const float outward = SmoothStep(0.05f, 0.115f, std::abs(at.x));
    if (at.y > 1.13f) {
        take(armpits[side], 0.45f * outward * SmoothStep(1.13f, 1.17f, at.y) * (1 - SmoothStep(1.22f, 1.25f, at.y)));
        take(Bones::Side(Bones::CollarL, side), 0.55f * outward * SmoothStep(1.15f, 1.23f, at.y));
    }
    if (at.y < 0.92f) take(at.z > 0 ? creases[side] : seats[side], 0.5f * (1 - SmoothStep(0.83f, 0.92f, at.y)) * SmoothStep(0.01f, 0.08f, std::abs(at.x)));
    take(Bones::Chest, SmoothStep(1.03f, 1.11f, at.y));
    take(Bones::Waist, SmoothStep(0.92f, 1.02f, at.y));
    take(Bones::Base, SmoothStep(0.87f, 0.95f, at.y));
    w.Add(Bones::Hips, rest);
    return w;
}

struct Ring {  // around a limb
    float place;  // metres from the shoulder, or above the floor
    Weights weights;
    // Rings at a joint: on its inner side, skin mostly follows the nearer half of the limb. The outer side has bones of its own.
    Weights inner{};
    int outer = -1;
    Weights At(float inward) const {  // 1 on the inner side .. -1 on the outer one
        if (outer < 0) return weights;
        const float fold = SmoothStep(0.2f, 0.8f, inward), corner = SmoothStep(0, -0.7f, inward);
        return {{weights, 1 - fold - corner}, {inner, fold}, {outer, corner}};
    }
};

// Adds six rings around an elbow or a knee, which has a helper bone NAME, and another one for each of them: NAME1 to NAME6.
void AddJoint(std::vector<Ring>& rings, const std::array<float, 6>& places, int upper, int lower, const std::string& name, int side) {
    const Skeleton& s = Skeleton::Standard();
    const std::string end = Bones::SuffixOf(side);
    const int joint = s.Find(name + end);
    const Weights weights[] = {{{upper, 0.90f}, {joint, 0.10f}}, {{upper, 0.55f}, {joint, 0.45f}}, joint,
                               joint, {{lower, 0.55f}, {joint, 0.45f}}, {{lower, 0.90f}, {joint, 0.10f}}};
    constexpr float yielding[] = {0, 0.2f, 0.5f, 0.5f, 0.2f, 0};  // makes the crease of a slightly bent joint soft
    for (int i = 0; i < 6; ++i) {
        const Weights inner{{i < 3 ? upper : lower, 1 - yielding[i]}, {joint, yielding[i]}};
        rings.push_back({places[i], weights[i], inner, s.Find(name + std::to_string(i + 1) + end)});
    }
}

std::vector<Ring> ArmRings(int side) {
    const Skeleton& s = Skeleton::Standard();
    const std::string end = Bones::SuffixOf(side);
    const int collar = Bones::Side(Bones::CollarL, side), upperArm = Bones::Side(Bones::UpperArmL, side);
    const int forearm = Bones::Side(Bones::ForearmL, side), hand = Bones::Side(Bones::HandL, side);
    const int armpit = s.Find("WAKI" + end), root = s.Find("KATA_RT" + end), half = s.Find("KATA_MD" + end);
    const int lowerHalf = s.Find("UDE_MD" + end), wrist = s.Find("TEKUBI" + end);
    std::vector<Ring> rings{{0.022f, {{root, 0.48f}, {armpit, 0.27f}, {collar, 0.25f}}},
                            {0.062f, {{root, 0.82f}, {half, 0.11f}, {collar, 0.07f}}},
                            {0.118f, half},
                            {0.166f, {{half, 0.35f}, {upperArm, 0.65f}}},
                            {0.200f, upperArm}};
    AddJoint(rings, {0.2150f, 0.2240f, 0.2293f, 0.2347f, 0.2400f, 0.2490f}, upperArm, forearm, "HIJI", side);
    rings.insert(rings.end(), {{0.266f, forearm},
                               {0.294f, {{forearm, 0.82f}, {lowerHalf, 0.18f}}},
                               {0.345f, lowerHalf},
                               {0.395f, {{lowerHalf, 0.32f}, {wrist, 0.50f}, {hand, 0.18f}}},
                               {0.426f, {{wrist, 0.55f}, {hand, 0.45f}}}});
    return rings;
}

std::vector<Ring> LegRings(int side) {
    const Skeleton& s = Skeleton::Standard();
    const std::string end = Bones::SuffixOf(side);
    const int thigh = Bones::Side(Bones::ThighL, side), shin = Bones::Side(Bones::ShinL, side), foot = Bones::Side(Bones::FootL, side);
    const int seat = s.Find("SHIRI" + end), root = s.Find("MOMO_RT" + end), half = s.Find("MOMO_MD" + end), ankle = s.Find("ASHIKUBI" + end);
    std::vector<Ring> rings{{0.785f, {{root, 0.7f}, {seat, 0.3f}}},
                            {0.725f, {{root, 0.85f}, {half, 0.15f}}},
                            {0.655f, half},
                            {0.575f, {{half, 0.3f}, {thigh, 0.7f}}},
                            {0.535f, thigh}};
    AddJoint(rings, {0.502f, 0.486f, 0.475f, 0.465f, 0.454f, 0.438f}, thigh, shin, "HIZAKOZO", side);
    for (const float height : {0.395f, 0.310f, 0.190f}) rings.push_back({height, shin});
    rings.insert(rings.end(), {{0.115f, {{shin, 0.75f}, {ankle, 0.25f}}}, {0.080f, {{ankle, 0.5f}, {foot, 0.5f}}}, {0.055f, foot}});
    return rings;
}

struct Trunk {
    std::vector<std::vector<int>> rows;  // of corners
    int crotch = 0;
};

Trunk AddTrunk(Solid& body) {
    Trunk trunk;
    auto& [rows, crotch] = trunk;
    for (const float height : TrunkRows) {
        std::vector<int>& row = rows.emplace_back();
        for (int k = 0; k < TrunkSides; ++k) {
            const float angle = 2 * Maths::Pi * k / TrunkSides, s = std::sin(angle), c = std::cos(angle);
            Vector3 axis{0, height, -0.020f * SmoothStep(1.0f, 1.2f, height)};
            if (height == TrunkRows[0]) axis.y -= 0.062f * (1 - std::pow(std::abs(s), 1.5f));  // the lowest ring falls toward the crotch
            const Vector3 at = RayExit(BodyForm::Trunk, axis, Maths::Normalize(Vector3(1.2f * s, 0, c)));  // trunks are wider than deep
            row.push_back(body.Add(Vertex(at, TrunkWeights(at), OnTrunk)));
        }
    }
    const auto isArm = [](int row, int k) {
        return row >= FirstArmRow && row < LastArmRow && (k == 3 || k == 4 || k == 11 || k == 12);
    };
    for (int row = 0; row + 1 < int(rows.size()); ++row)
        for (int k = 0; k < TrunkSides; ++k)
            if (!isArm(row, k)) body.Quad(rows[row][k], rows[row][(k + 1) % TrunkSides], rows[row + 1][(k + 1) % TrunkSides], rows[row + 1][k]);
    crotch = body.Add(Vertex({0, 0.792f, -0.012f}, Bones::Hips, OnTrunk));
    return trunk;
}

void AddArm(Solid& body, const Trunk& trunk, int side) {
    constexpr float angles[LimbSides] = {32, 0, -32, -70, -110, -148, 180, 148, 110, 70};  // of a ring's corners; 0: toward the body, 90: ahead
    const auto& rows = trunk.rows;
    const Skeleton& s = Skeleton::Standard();
    // Indices in the trunk's rings where the arm begins, from front to back.
    const int first = side ? 3 : 13, middle = side ? 4 : 12, last = side ? 5 : 11;
    const int low = FirstArmRow, high = LastArmRow;
    std::vector<int> ring{rows[low][first], rows[low][middle], rows[low][last], rows[low + 1][last], rows[low + 2][last],
                          rows[high][last], rows[high][middle], rows[high][first], rows[low + 2][first], rows[low + 1][first]};
    for (int corner : ring) body.vertices[corner].onBody = AtShoulder;
    const Bone& upperArm = s.bones[Bones::Side(Bones::UpperArmL, side)];
    const Vector3 arm = upperArm.turn * Vector3(1, 0, 0), inward = s.bones[Bones::Side(Bones::HandL, side)].turn * Vector3(0, 1, 0), ahead{0, 0, 1};
    for (const Ring& each : ArmRings(side)) {
        std::vector<int> next;
        for (const float degrees : angles) {
            const float angle = degrees * Maths::ToRadians;
            const Vector3 at = RayExit(BodyForm::Arm, upperArm.at + arm * each.place, inward * std::cos(angle) + ahead * std::sin(angle));
            next.push_back(body.Add(Vertex(at, each.At(std::sin(angle)), each.place)));
        }
        body.Bridge(side ? ring : next, side ? next : ring, true);
        ring = next;
    }
    AddHand(body, side, ring);
}

// Slices, beginning at the heel. The leg's lower end lies inside the foot.
void AddFoot(Solid& body, int side) {
    const int foot = Bones::Side(Bones::FootL, side), toes = Bones::Side(Bones::ToesL, side);
    struct Slice {
        float z, width, top, low;
    };
    constexpr Slice slices[] = {{-0.047f, 0.0130f, 0.050f, 0.020f}, {-0.041f, 0.0205f, 0.076f, 0.014f}, {-0.022f, 0.0230f, 0.098f, 0.013f},
                                {0.004f, 0.0235f, 0.094f, 0.013f}, {0.028f, 0.0255f, 0.071f, 0.013f}, {0.052f, 0.0285f, 0.055f, 0.013f},
                                {0.076f, 0.0300f, 0.044f, 0.013f}, {0.096f, 0.0270f, 0.037f, 0.014f}, {0.111f, 0.0190f, 0.031f, 0.016f},
                                {0.117f, 0.0090f, 0.026f, 0.019f}};
    constexpr int around = 8;
    const float sign = Bones::SignOf(side);
    std::vector<int> last;
    for (const Slice& slice : slices) {
        std::vector<int> next;
        const float middle = (slice.top + slice.low) / 2, halfHeight = (slice.top - slice.low) / 2, bent = SmoothStep(0.05f, 0.10f, slice.z);
        for (int i = 0; i < around; ++i) {
            const float angle = 2 * Maths::Pi * i / around, c = std::cos(angle), d = std::sin(angle);
            const float up = d < 0 ? std::copysign(std::pow(std::abs(d), 0.45f), d) : d;  // makes the sole flat
            const float inward = slice.z > 0.05f ? (slice.z - 0.05f) * 0.10f : 0;
            const Vector3 at{sign * (FootAside - inward) + c * slice.width * 1.06f * FootSize, middle + up * halfHeight * 1.05f, slice.z * FootSize};
            next.push_back(body.Add(Vertex(at, {{foot, 1 - bent}, {toes, bent}}, AtHip + HipHeight - at.y)));
        }
        if (last.empty()) body.Cap(next, true);
        else body.Bridge(last, next, true);
        last = next;
    }
    body.Cap(last, false);
}

void AddLeg(Solid& body, const Trunk& trunk, int side) {
    const float sign = Bones::SignOf(side);
    std::vector<int> ring;
    for (int i = 0; i <= 8; ++i) ring.push_back(trunk.rows[0][(i + (side ? 0 : 8)) % TrunkSides]);
    ring.push_back(trunk.crotch);
    for (const Ring& each : LegRings(side)) {
        const float height = each.place;
        const Vector3 middle{sign * 0.062f, height, -0.012f * SmoothStep(0.47f, 0.30f, height)};
        std::vector<int> next;
        for (int i = 0; i < LimbSides; ++i) {
            const float angle = (-54 + 36 * (side ? i : 8 - i)) * Maths::ToRadians;  // 0: in front, 90: on the outer side
            const Vector3 at = RayExit(BodyForm::Leg, middle, {sign * std::sin(angle), 0, std::cos(angle)});
            next.push_back(body.Add(Vertex(at, each.At(-std::cos(angle)), AtHip + HipHeight - height)));
        }
        body.Bridge(next, ring, true);
        ring = next;
    }
    body.Cap(ring, true);
    AddFoot(body, side);
}

Solid RoughBody() {
    Solid body;
    const Trunk trunk = AddTrunk(body);
    for (int side = 0; side < 2; ++side) {
        AddArm(body, trunk, side);
        AddLeg(body, trunk, side);
    }
    return body;
}

}  // namespace

float TrunkRadius(float angle, float height) {
    constexpr int angles = 72, heights = 50;
    constexpr float low = 0.872f, step = 0.01f;
    static const std::vector<float> radii = [] {
        std::vector<float> all;
        for (int row = 0; row < heights; ++row)
            for (int i = 0; i < angles; ++i) {
                const Vector3 direction{std::sin(2 * Maths::Pi * i / angles), 0, std::cos(2 * Maths::Pi * i / angles)}, axis{0, low + step * row, 0};
                all.push_back(Maths::Distance(axis, RayExit(BodyForm::Trunk, axis, direction)));
            }
        return all;
    }();
    const float turn = angle / (2 * Maths::Pi), column = (turn - std::floor(turn)) * angles, row = std::clamp((height - low) / step, 0.0f, heights - 1.001f);
    const auto at = [&](int up) {
        const float* ring = &radii[size_t(int(row) + up) * angles];
        return Maths::Lerp(ring[int(column) % angles], ring[(int(column) + 1) % angles], column - std::floor(column));
    };
    return Maths::Lerp(at(0), at(1), row - std::floor(row));
}

namespace {

// How much wider soft figures are than the usual one, and how much narrower slight ones: as shares of the distance from the middle.
class Build {
public:
    struct Row {
        float at, soft, slight;
    };
    Build(std::initializer_list<Row> rows) : soft_(Through(rows, &Row::soft)), slight_(Through(rows, &Row::slight)) {}
    // outward: from the middle to the vertex
    void Widen(Vertex& v, float at, Vector3 outward) const {
        v.full += outward * soft_(at);
        v.slight -= outward * slight_(at);
    }

private:
    static Curve Through(std::initializer_list<Row> rows, float Row::* share) {
        std::vector<Vector2> points;
        for (const Row& row : rows) points.emplace_back(row.at, row.*share);
        return Curve(points);
    }
    Curve soft_, slight_;
};

void WidenLeg(Vertex& v) {
    static const Build build{  // by the distance from the hip
        {0.05f, 0.00f, 0.00f},
        {0.14f, 0.07f, 0.10f},
        {0.25f, 0.12f, 0.16f},  // thigh
        {0.39f, 0.09f, 0.07f},  // knee
        {0.51f, 0.15f, 0.13f},  // calf
        {0.74f, 0.00f, 0.00f},
    };
    build.Widen(v, DownLeg(v), {v.at.x - Bones::SignOf(v.at.x > 0) * 0.065f, 0, v.at.z});
}

void WidenArm(Vertex& v) {
    static const Build build{  // by the distance from the shoulder
        {0.00f, 0.00f, 0.00f},
        {0.05f, 0.12f, 0.05f},
        {0.13f, 0.20f, 0.13f},  // upper arm
        {0.23f, 0.12f, 0.07f},  // elbow
        {0.30f, 0.15f, 0.10f},
        {0.42f, 0.00f, 0.00f},
    };
    const int side = v.at.x > 0;
    const Bone& upperArm = Skeleton::Standard().bones[Bones::Side(Bones::UpperArmL, side)];
    build.Widen(v, DownArm(v), v.at - upperArm.at - upperArm.turn * Vector3(DownArm(v), 0, 0));
    // Soft figures have narrow shoulders, slight ones are broader there.
    const float atShoulder = Bones::SignOf(side) * SmoothStep(0.14f, 0, DownArm(v));
    v.full.x -= 0.005f * atShoulder;
    v.slight.x += 0.002f * atShoulder;
}

}  // namespace

void Widen(Vertex& v, float height) {
    static const Build build{
        {0.700f, 0.035f, 0.050f},
        {0.840f, 0.075f, 0.125f},   // hips
        {0.910f, 0.080f, 0.115f},
        {0.990f, 0.090f, 0.030f},   // waist: that of slight figures is hardly narrower
        {1.100f, 0.055f, 0.045f},   // ribs
        {1.180f, -0.010f, 0.030f},
        {1.240f, -0.035f, 0.000f},  // shoulders
        {1.265f, 0.000f, 0.000f},
    };
    const Vector3 outward{v.at.x, 0, v.at.z};
    build.Widen(v, height, outward * std::min(1.0f, 0.15f / Maths::Length(outward)));  // all layers of a wide skirt move as far as the hips do
}

// How far the bust stands out at a place on the trunk: 0 to 1. It is one soft shape, barely divided, as cloth lies over it.
static float Bust(Vector3 at) {
    if (at.z < 0) return 0;
    const float x = std::abs(at.x), up = at.y - 1.108f;
    const float across = std::max(0.0f, x - 0.040f) / 0.036f, above = std::max(0.0f, up - 0.006f) / 0.042f;
    const float round = std::exp(-std::pow(across, 2.4f) * 0.6f - std::pow(above, 2.0f) * 0.5f);
    return round * SmoothStep(-0.046f, -0.006f, up) * (1 - 0.2f * SmoothStep(0.034f, 0, x));
}

// How far a vertex takes its place from the body's form. Hands and feet are modelled here.
static float ShareOfForm(const Vertex& v) {
    if (IsLeg(v)) return SmoothStep(0.05f, 0.085f, v.at.y);
    return SmoothStep(0.428f, 0.40f, DownArm(v));
}

// Lays a vertex on the body's form, and adds the bust and the offsets that make the figure slighter and fuller.
static Vertex Shaped(Vertex v) {
    if (const float share = ShareOfForm(v); share > 0) {
        v.at = Maths::Lerp(v.at, NearestOnBody(v.at), share);
        const Bone& upper = Skeleton::Standard().bones[Bones::Side(Bones::UpperArmL, v.at.x > 0)];
        if (DownLeg(v) >= 0) v.onBody = AtHip + HipHeight - v.at.y;
        else if (IsArm(v) && DownArm(v) > 0.02f) v.onBody = Maths::Dot(v.at - upper.at, upper.turn * Vector3(1, 0, 0));
    }
    if (v.onBody >= AtShoulder && !IsLeg(v)) {
        WidenArm(v);
        return v;
    }
    if (v.onBody >= AtShoulder) WidenLeg(v);
    const float bust = Bust(v.at);
    const Vector3 direction{std::copysign(0.12f, v.at.x), -0.06f, 1};
    v.at += direction * (bust * 0.017f);
    v.full += direction * (bust * 0.008f);
    v.slight += direction * (bust * -0.010f);
    if (v.at.y > 0.70f) Widen(v, v.at.y);
    return v;
}

// Averages the normals around the chest, so that shadows on plain shirts have smooth edges.
static void SoftenLight(Solid& body) {
    const auto isChest = [](const Vertex& v) { return DownArm(v) < -0.5f && v.at.z > 0 && v.at.y > 1.02f && v.at.y < 1.2f; };  // without the edge of the armhole
    std::vector<Vector3> normals = body.SurfaceNormals();
    for (int round = 0; round < 4; ++round) {
        std::vector<Vector3> sums = normals;
        for (const Polygon& polygon : body.polygons)
            for (const int corner : polygon.corners)
                for (const int other : polygon.corners) sums[corner] += normals[other];
        for (size_t i = 0; i < normals.size(); ++i)
            if (isChest(body.vertices[i])) normals[i] = body.vertices[i].normal = Maths::Normalize(sums[i]);
    }
}

// Whether an edge runs over the armhole, which bends it.
static bool IsNearArmhole(const Vertex& from, const Vertex& to) { return std::abs(from.onBody - to.onBody) > 0.008f && std::abs(from.onBody + to.onBody) < 0.09f; }

// Collars, necklines and straps run over the shoulders, whose surface is steep there.
static bool IsNearCollar(const Vertex& from, const Vertex& to) { return std::min(from.at.y, to.at.y) > 1.17f && std::max(from.at.y, to.at.y) < 1.30f; }

// Outlines are what one sees most of limbs and waist, so their curves are finer.
static bool RunsAlong(const Vertex& from, const Vertex& to) {
    const Vector3 direction = to.at - from.at;
    return from.onBody >= AtShoulder && to.onBody >= AtShoulder ? std::abs(from.onBody - to.onBody) > 0.03f : std::abs(direction.y) > 0.8f * Maths::Length(direction);
}

Solid MakeBody(float seen) {
    Solid body = RoughBody().Subdivided([seen](const Vertex& from, const Vertex& middle, const Vertex& to) {
        if (IsNearArmhole(from, to) || IsNearCollar(from, to)) return true;
        const Vector3 a = Shaped(from).at, direction = Maths::Normalize(Shaped(to).at - a), offset = Shaped(middle).at - a;
        return Maths::Length(offset - direction * Maths::Dot(offset, direction)) > seen * (RunsAlong(from, to) ? 0.3f : 1.5f);
    });
    for (Vertex& v : body.vertices) v = Shaped(v);
    SoftenLight(body);
    return body;
}

}  // namespace tools::figures
