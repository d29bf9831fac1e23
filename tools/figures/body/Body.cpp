#include "tools/figures/body/Body.h"

#include "tools/figures/body/SkinWeights.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

constexpr int TrunkSides = 16, LimbSides = 10;

// Heights of the trunk's rings, from above the legs to the head
constexpr float TrunkRows[] = {0.872f, 0.905f, 0.945f, 0.990f, 1.030f, 1.064f, 1.094f, 1.126f, 1.158f,
                               1.182f, 1.208f, 1.232f, 1.246f, 1.262f, 1.286f, 1.318f, 1.362f};
// Where the arms join the trunk: between two of its rings, and between two of their columns. Column 0 is in front, 4 on her right side.
constexpr int FirstArmRow = 8, LastArmRow = 11;
struct ArmColumns {
    int front, middle, back;
};
constexpr ArmColumns ArmHoles[] = {{13, 12, 11}, {3, 4, 5}};  // left, right

// Whether the trunk is open between this row and column and the next ones.
bool IsArmHole(int row, int column) {
    const auto isWithin = [&](const ArmColumns& hole) {
        return column >= std::min(hole.front, hole.back) && column < std::max(hole.front, hole.back);
    };
    return row >= FirstArmRow && row < LastArmRow && std::ranges::any_of(ArmHoles, isWithin);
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
            if (height == TrunkRows[0]) axis.y -= 0.062f * (1 - std::pow(std::abs(s), 1.5f));              // the lowest ring falls toward the crotch
            const Vector3 at = RayExit(BodyForm::Trunk, axis, Maths::Normalize(Vector3(1.2f * s, 0, c)));  // trunks are wider than deep
            row.push_back(body.Add(Vertex(at, TrunkWeights(at), OnTrunk)));
        }
    }
    for (int row = 0; row + 1 < int(rows.size()); ++row)
        for (int k = 0; k < TrunkSides; ++k)
            if (!IsArmHole(row, k)) body.Quad(rows[row][k], rows[row][(k + 1) % TrunkSides], rows[row + 1][(k + 1) % TrunkSides], rows[row + 1][k]);
    crotch = body.Add(Vertex({0, 0.792f, -0.012f}, Bones::Hips, OnTrunk));
    return trunk;
}

void AddArm(Solid& body, const Trunk& trunk, int side) {
    constexpr float angles[LimbSides] = {32, 0, -32, -70, -110, -148, 180, 148, 110, 70};  // of a ring's corners; 0: toward the body, 90: ahead
    const auto& rows = trunk.rows;
    const Skeleton& s = Skeleton::Standard();
    const auto& [front, middle, back] = ArmHoles[side];
    const int low = FirstArmRow, high = LastArmRow;
    std::vector<int> ring{rows[low][front], rows[low][middle],  rows[low][back],   rows[low + 1][back],  rows[low + 2][back],  // around the hole
                          rows[high][back], rows[high][middle], rows[high][front], rows[low + 2][front], rows[low + 1][front]};
    for (int corner : ring) body.vertices[corner].onBody = AtShoulder;
    const Bone& upperArm = s.bones[Bones::Side(Bones::UpperArmL, side)];
    const Vector3 arm = upperArm.turn * Vector3(1, 0, 0), inward = s.bones[Bones::Side(Bones::HandL, side)].turn * Vector3(0, 1, 0), ahead{0, 0, 1};
    for (const LimbRing& each : ArmRings(side)) {
        std::vector<int> next;
        for (const float degrees : angles) {
            const float angle = degrees * Maths::ToRadians;
            const Vector3 at = RayExit(BodyForm::Arm, upperArm.at + arm * each.along, inward * std::cos(angle) + ahead * std::sin(angle));
            next.push_back(body.Add(Vertex(at, each.At(std::sin(angle)), each.along)));
        }
        body.Bridge(side ? ring : next, side ? next : ring, Solid::Closed);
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
    // clang-format off
    constexpr Slice slices[] = {
        {-0.047f, 0.0130f, 0.050f, 0.020f},  // heel
        {-0.041f, 0.0205f, 0.076f, 0.014f},
        {-0.022f, 0.0230f, 0.098f, 0.013f},  // below the ankle
        {0.004f, 0.0235f, 0.094f, 0.013f},
        {0.038f, 0.0268f, 0.063f, 0.013f},   // instep
        {0.076f, 0.0300f, 0.044f, 0.013f},   // ball
        {0.096f, 0.0270f, 0.037f, 0.014f},
        {0.111f, 0.0190f, 0.031f, 0.016f},   // toes
        {0.117f, 0.0090f, 0.026f, 0.019f},
    };
    // clang-format on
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
            next.push_back(body.Add(Vertex(at, {{foot, 1 - bent}, {toes, bent}}, AtHip + Heights::Hip - at.y)));
        }
        if (last.empty()) body.Cap(next, Solid::First);
        else body.Bridge(last, next, Solid::Closed);
        last = next;
    }
    body.Cap(last, Solid::Last);
}

void AddLeg(Solid& body, const Trunk& trunk, int side) {
    const float sign = Bones::SignOf(side);
    std::vector<int> ring;
    for (int i = 0; i <= 8; ++i) ring.push_back(trunk.rows[0][(i + (side ? 0 : 8)) % TrunkSides]);
    ring.push_back(trunk.crotch);
    for (const LimbRing& each : LegRings(side)) {
        const float height = each.along;
        const Vector3 middle{sign * 0.062f, height, -0.012f * SmoothStep(0.47f, 0.30f, height)};
        std::vector<int> next;
        for (int i = 0; i < LimbSides; ++i) {
            const float angle = (-54 + 36 * (side ? i : 8 - i)) * Maths::ToRadians;  // 0: in front, 90: on the outer side
            const Vector3 at = RayExit(BodyForm::Leg, middle, {sign * std::sin(angle), 0, std::cos(angle)});
            next.push_back(body.Add(Vertex(at, each.At(-std::cos(angle)), AtHip + Heights::Hip - height)));
        }
        body.Bridge(next, ring, Solid::Closed);
        ring = next;
    }
    body.Cap(ring, Solid::First);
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
    const float turn = angle / (2 * Maths::Pi), column = (turn - std::floor(turn)) * angles,
                row = std::clamp((height - low) / step, 0.0f, heights - 1.001f);
    const auto at = [&](int up) {
        const float* ring = &radii[size_t(int(row) + up) * angles];
        return Maths::Lerp(ring[int(column) % angles], ring[(int(column) + 1) % angles], column - std::floor(column));
    };
    return Maths::Lerp(at(0), at(1), row - std::floor(row));
}

// How far the bust stands out at a place on the trunk: 0 to 1. It is one soft shape, barely divided, as cloth lies over it.
static float Bust(Vector3 at) {
    constexpr float middle = 0.040f, height = 1.108f;  // of its highest place on each side
    if (at.z < 0) return 0;
    const float x = std::abs(at.x), up = at.y - height;
    const float outward = std::max(0.0f, x - middle) / 0.036f, upward = std::max(0.0f, up - 0.006f) / 0.042f;
    const float fading = std::exp(-std::pow(outward, 2.4f) * 0.6f - std::pow(upward, 2.0f) * 0.5f);
    const float below = SmoothStep(-0.046f, -0.006f, up), between = 0.2f * SmoothStep(0.034f, 0, x);
    return fading * below * (1 - between);
}

// How far a vertex takes its place from the body's form. Hands and feet are modelled here.
static float ShareOfForm(const Vertex& v) {
    if (IsLeg(v)) return SmoothStep(0.05f, 0.085f, v.at.y);
    return SmoothStep(Wrist - 0.004f, Wrist - 0.032f, DownArm(v));
}

// Lays a vertex on the body's form, and adds the bust and the offsets that make the figure slighter and fuller.
static Vertex Shaped(Vertex v) {
    if (const float share = ShareOfForm(v); share > 0) {
        v.at = Maths::Lerp(v.at, NearestOnBody(v.at), share);
        const Bone& upper = Skeleton::Standard().bones[Bones::Side(Bones::UpperArmL, v.at.x > 0)];
        if (DownLeg(v) >= 0) v.onBody = AtHip + Heights::Hip - v.at.y;
        else if (IsArm(v) && DownArm(v) > 0.02f) v.onBody = Maths::Dot(v.at - upper.at, upper.turn * Vector3(1, 0, 0));
    }
    const bool isLimb = v.onBody >= AtShoulder;
    if (isLimb) WidenLimb(v);
    if (isLimb && !IsLeg(v)) return v;
    const float bust = Bust(v.at);
    const Vector3 direction{std::copysign(0.12f, v.at.x), -0.06f, 1};
    v.at += direction * (bust * 0.017f);
    v.full += direction * (bust * 0.008f);
    v.slight += direction * (bust * -0.010f);
    if (v.at.y > 0.70f) Widen(v, v.at.y);
    return v;
}

// Averages the normals around the chest, so that shadows on plain shirts have smooth edges, and around thumbs, which would look stuck on.
static void SoftenLight(Solid& body) {
    // Without the edge of the armhole.
    const auto isChest = [](const Vertex& v) { return DownArm(v) < -0.5f && v.at.z > 0 && v.at.y > 1.02f && v.at.y < 1.2f; };
    const auto isAtThumb = [](const Vertex& v) {
        const int thumb = Bones::Side(Bones::FingersL, v.at.x > 0) + Bones::Thumb;
        return IsArm(v) && Maths::Distance(v.at, Skeleton::Standard().bones[thumb].at) < 0.036f;
    };
    std::vector<bool> isSoft;
    for (const Vertex& v : body.vertices) isSoft.push_back(isChest(v) || isAtThumb(v));
    std::vector<Vector3> normals = body.SurfaceNormals();
    for (int round = 0; round < 4; ++round) {
        std::vector<Vector3> sums = normals;
        for (const Polygon& polygon : body.polygons)
            for (const int corner : polygon.corners)
                for (const int other : polygon.corners) sums[corner] += normals[other];
        for (size_t i = 0; i < normals.size(); ++i)
            if (isSoft[i]) normals[i] = body.vertices[i].normal = Maths::Normalize(sums[i]);
    }
}

namespace {

// An edge of the rough body, which is divided if the smooth surface is far from it.
struct Edge {
    const Vertex &from, &to;

    bool IsBetween(float low, float high) const { return std::min(from.at.y, to.at.y) > low && std::max(from.at.y, to.at.y) < high; }  // heights
    bool AreBoth(bool (*isThere)(const Vertex&)) const { return isThere(from) && isThere(to); }

    // It runs over the armhole, which bends it.
    bool IsOnArmhole() const { return std::abs(from.onBody - to.onBody) > 0.008f && std::abs(from.onBody + to.onBody) < 0.09f; }
    // Collars, necklines and straps run over the shoulders, whose surface is steep there.
    bool IsOnShoulders() const { return IsBetween(1.20f, 1.30f); }
    // The outer side of an elbow ends the outline of a bent arm.
    bool IsOnElbow() const {
        return AreBoth([](const Vertex& v) { return IsArm(v) && std::abs(DownArm(v) - ArmJoints::Elbow) < 0.016f && v.at.z < -0.014f; });
    }
    // Fingers are so thin that they would be square rods.
    bool IsOnFinger() const {
        return AreBoth([](const Vertex& v) { return IsArm(v) && DownArm(v) > Knuckles; });
    }
    // Lines and patches would sink into large polygons.
    bool IsOnBust() const {
        return IsBetween(1.05f, 1.17f) && AreBoth([](const Vertex& v) { return v.at.z > 0.03f; });
    }
    // Thighs and seat cast shadows on each other, which would show large polygons.
    bool IsBetweenLegs() const {
        return IsBetween(0.66f, 0.91f) && AreBoth([](const Vertex& v) { return std::abs(v.at.x) < 0.07f; });
    }
    // It runs along a limb or up the trunk, whose outlines are what one sees most.
    bool IsOutline() const {
        const Vector3 direction = to.at - from.at;
        const bool isOnLimb = from.onBody >= AtShoulder && to.onBody >= AtShoulder;
        return isOnLimb ? std::abs(from.onBody - to.onBody) > 0.03f : std::abs(direction.y) > 0.8f * Maths::Length(direction);
    }

    // How far the smooth surface may be from it, compared with other bodies of the same fineness.
    float Tolerance() const {
        if (IsOnArmhole() || IsOnShoulders() || IsOnElbow()) return 0;
        if (IsOnFinger()) return 0.25f;
        if (IsOutline()) return 0.4f;
        return IsOnBust() || IsBetweenLegs() ? 0.3f : 2;
    }
};

}  // namespace

Solid MakeBody(float seen) {
    Solid body = RoughBody().Subdivided([seen](const Vertex& from, const Vertex& middle, const Vertex& to) {
        const Vector3 a = Shaped(from).at, direction = Maths::Normalize(Shaped(to).at - a), offset = Shaped(middle).at - a;
        return Maths::Length(offset - direction * Maths::Dot(offset, direction)) >= seen * Edge{from, to}.Tolerance();
    });
    for (Vertex& v : body.vertices) v = Shaped(v);
    SoftenLight(body);
    return body;
}

}  // namespace tools::figures
