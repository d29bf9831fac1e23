// The edges of tops, which collars and sleeves follow. Pieces.h declares these functions.
#include "tools/figures/clothes/Pieces.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

static constexpr float FarInside = 0.2f;  // the largest distance from an edge that these functions return

float AroundNeck(const Vertex& v, float front, float bend) {
    constexpr float neckRadius = 0.041f;
    const float behind = std::max(std::hypot(v.at.x, v.at.z + 0.024f) - neckRadius, 1.225f - v.at.y);
    // In front, the edge rises from the middle to the sides of the neck. The slope is used to convert a vertical distance into the shortest
    // distance to the edge.
    const float rise = std::pow(std::abs(v.at.x) / neckRadius, bend - 1) * (Heights::Neck - front) / neckRadius, slope = bend * rise;
    const float ahead = (front + rise * std::abs(v.at.x) - v.at.y) / std::sqrt(1 + slope * slope);
    return std::min(Maths::Lerp(behind, ahead, SmoothStep(-0.018f, 0.012f, v.at.z)), FarInside);
}

namespace {

// Necklines that aren't fitted to the neck
struct Cut {
    std::string_view kind;
    float front, back;  // its height in the middle
    float halfWidth;    // where it reaches the top of the shoulders
    float corners;      // 2: it is round; the larger, the squarer
};
constexpr Cut Cuts[] = {{"high", 1.285f, 1.290f, 0.060f, 2}, {"square", 1.178f, 1.215f, 0.065f, 7}, {"wide", 1.205f, 1.225f, 0.088f, 3}};

// Its height at this distance from the middle. front: 0 on her back .. 1 in front
float HeightOf(const Cut& cut, float x, float front) {
    const float middle = Maths::Lerp(cut.back, cut.front, front);
    return Maths::Lerp(middle, 1.295f, std::pow(x / cut.halfWidth, cut.corners));
}

// The upper edges of bodices without shoulders
float BareHeight(float front) { return Maths::Lerp(1.170f, Heights::Chest, front); }
float SweetHeight(float x, float front) {
    constexpr float lowest = 1.150f, behind = 1.168f, arch = 0.020f;
    return Maths::Lerp(behind, lowest + arch * std::sin(std::min(x / 0.10f, 1.0f) * Maths::Pi * 0.9f), front);
}

float NecklineHeight(std::string_view kind, float x, float front) {
    if (kind == "bare") return BareHeight(front);
    if (kind == "sweet") return SweetHeight(x, front);
    return HeightOf(*std::ranges::find(Cuts, kind, &Cut::kind), x, front);
}

}  // namespace

float Neckline(const Vertex& v, std::string_view kind) {
    if (kind == "v") return AroundNeck(v, Heights::Chest, 1.05f);
    if (kind == "collar") return AroundNeck(v, Heights::Shoulders, 1.3f);
    if (kind == "round") return AroundNeck(v, 1.222f, 2.2f);
    return std::min(NecklineHeight(kind, std::abs(v.at.x), SmoothStep(-0.035f, 0.005f, v.at.z)) - v.at.y, FarInside);
}

float Gap(const Vertex& v, float halfWidth) {
    if (halfWidth <= 0 || v.at.z < -0.012f) return FarInside;
    const float onChest = halfWidth * (1 + 0.25f * SmoothStep(1.04f, 1.12f, v.at.y)), atNeck = 0.033f;
    return std::abs(v.at.x) - Maths::Lerp(onChest, atNeck, SmoothStep(1.15f, 1.23f, v.at.y)) + FarInside * SmoothStep(0.004f, -0.012f, v.at.z);
}

float Armhole(const Vertex& v) {
    static const Curve seam{  // its distance from the middle, by height
        {1.000f, 0.1700f},
        {1.090f, 0.1300f},
        {1.125f, 0.1180f},  // armpit
        {1.150f, 0.1050f},
        {1.175f, 0.0925f},
        {1.200f, 0.0870f},
        {1.225f, 0.0900f},  // top of the shoulder
    };
    return seam(v.at.y) - std::abs(v.at.x);
}

}  // namespace tools::figures
