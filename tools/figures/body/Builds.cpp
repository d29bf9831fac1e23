// How slight and soft figures differ from the usual one. Body.h declares these functions.
#include "tools/figures/body/Body.h"

#include <span>

#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// How much wider soft figures are than the usual one, and how much narrower slight ones: as shares of the distance from the middle of trunk or limb.
struct BuildRow {
    float at, soft, slight;
};
// clang-format off
constexpr BuildRow TrunkBuild[] = {  // by the height above the floor
    {0.700f, 0.035f, 0.050f},
    {0.840f, 0.075f, 0.125f},   // hips
    {0.910f, 0.080f, 0.115f},
    {0.990f, 0.090f, 0.030f},   // waist: that of slight figures is hardly narrower
    {1.100f, 0.055f, 0.045f},   // ribs
    {1.180f, -0.010f, 0.030f},
    {1.240f, -0.035f, 0.000f},  // shoulders
    {1.265f, 0.000f, 0.000f},
};
// clang-format on
// clang-format off
constexpr BuildRow LegBuild[] = {  // by the distance from the hip
    {0.05f, 0.00f, 0.00f},
    {0.14f, 0.07f, 0.10f},
    {0.25f, 0.12f, 0.16f},  // thigh
    {0.39f, 0.09f, 0.07f},  // knee
    {0.51f, 0.15f, 0.13f},  // calf
    {0.74f, 0.00f, 0.00f},
};
// clang-format on
// clang-format off
constexpr BuildRow ArmBuild[] = {  // by the distance from the shoulder
    {0.00f, 0.00f, 0.00f},
    {0.05f, 0.12f, 0.05f},
    {0.12f, 0.20f, 0.13f},  // upper arm
    {0.21f, 0.12f, 0.07f},  // elbow
    {0.27f, 0.15f, 0.10f},
    {0.39f, 0.00f, 0.00f},
};
// clang-format on

// Smooth curves through the rows of such a table.
class Build {
public:
    explicit Build(std::span<const BuildRow> rows) : soft_(Through(rows, &BuildRow::soft)), slight_(Through(rows, &BuildRow::slight)) {}
    // at: as in the table; outward: from the middle to the vertex
    void Move(Vertex& v, float at, Vector3 outward) const {
        v.full += outward * soft_(at);
        v.slight -= outward * slight_(at);
    }

private:
    static Curve Through(std::span<const BuildRow> rows, float BuildRow::* column) {
        std::vector<Vector2> points;
        for (const BuildRow& row : rows) points.emplace_back(row.at, row.*column);
        return Curve(points);
    }
    Curve soft_, slight_;
};

void WidenLeg(Vertex& v) {
    static const Build build(LegBuild);
    constexpr float middle = 0.065f;  // of the leg, beside that of the body
    build.Move(v, DownLeg(v), {v.at.x - Bones::SignOf(v.at.x > 0) * middle, 0, v.at.z});
}

void WidenArm(Vertex& v) {
    static const Build build(ArmBuild);
    const Bone& upperArm = Skeleton::Standard().bones[Bones::Side(Bones::UpperArmL, v.at.x > 0)];
    build.Move(v, DownArm(v), v.at - upperArm.at - upperArm.turn * Vector3(DownArm(v), 0, 0));
    Widen(v, v.at.y, SmoothStep(0.07f, 0.01f, DownArm(v)));  // the shoulder goes with the trunk
}

}  // namespace

void WidenLimb(Vertex& v) {
    if (IsLeg(v)) WidenLeg(v);
    else WidenArm(v);
}

void Widen(Vertex& v, float height, float share) {
    static const Build build(TrunkBuild);
    const Vector3 outward{v.at.x, 0, v.at.z};
    // A skirt that stands off from the hips moves only as far as the hips do.
    const float trunk = TrunkRadius(std::atan2(v.at.x, v.at.z), height), distance = Maths::Length(outward);
    build.Move(v, height, outward * (share * std::min(1.0f, trunk / distance)));
}

}  // namespace tools::figures
