// The edges of tops, which collars and sleeves follow. Pieces.h declares these functions.
#include "tools/figures/clothes/Pieces.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

static constexpr float FarInside = 0.2f;  // the largest distance from an edge that these functions return

// Around the neck, an edge is a circle behind. In front, it rises from the middle to the sides of the neck.
float AroundNeck(const Vertex& v, float front, float bend) {
    const float behind = std::max(std::hypot(v.at.x, v.at.z - NeckMiddle) - NeckRadius, Heights::Nape - v.at.y);
    const float side = std::abs(v.at.x);
    const float meanSlope = std::pow(side / NeckRadius, bend - 1) * (Heights::Neck - front) / NeckRadius;  // from the middle to here
    const float slope = bend * meanSlope;
    const float below = front + meanSlope * side - v.at.y;
    const float ahead = below / std::sqrt(1 + slope * slope);  // the shortest distance to the edge, instead of the vertical one
    return std::min(Maths::Lerp(behind, ahead, SmoothStep(-0.018f, 0.012f, v.at.z)), FarInside);
}

namespace {

// A neckline that isn't fitted to the neck: from the middle, it rises to the sides of the neck, or to the shoulders.
struct Cut {
    std::string_view kind;
    float front, back;  // its height in the middle
    float halfWidth;    // how far from the middle it reaches its top
    float corners;      // 2: it is round; the larger, the squarer
};
constexpr Cut Cuts[] = {
    {"high", 1.285f, 1.290f, 0.060f, 2},
    {"square", 1.178f, 1.215f, 0.065f, 7},
    {"wide", 1.205f, Heights::Nape, 0.088f, 3},
};

// In these functions, x is the distance from the middle, and `front` goes from 0 on her back to 1 in front.

float HeightOf(const Cut& cut, float x, float front) {
    constexpr float top = 1.295f;
    return Maths::Lerp(Maths::Lerp(cut.back, cut.front, front), top, std::pow(x / cut.halfWidth, cut.corners));
}

// The upper edges of bodices without shoulders
float BareHeight(float front) {
    constexpr float behind = 1.170f;
    return Maths::Lerp(behind, Heights::Chest, front);
}
// In front, it has the form of a heart's upper edge.
float SweetHeight(float x, float front) {
    constexpr float behind = 1.168f, lowest = 1.150f, arch = 0.020f, archWidth = 0.10f;
    return Maths::Lerp(behind, lowest + arch * std::sin(std::min(x / archWidth, 1.0f) * Maths::Pi * 0.9f), front);
}

float NecklineHeight(std::string_view kind, float x, float front) {
    if (kind == "bare") return BareHeight(front);
    if (kind == "sweet") return SweetHeight(x, front);
    return HeightOf(*std::ranges::find(Cuts, kind, &Cut::kind), x, front);
}

}  // namespace

float Neckline(const Vertex& v, std::string_view kind) {
    constexpr float round = 1.233f;  // the height of a round one in front
    if (kind == "v") return AroundNeck(v, Heights::Chest, 1.05f);
    if (kind == "collar") return AroundNeck(v, Heights::Shoulders, 1.3f);
    if (kind == "round") return AroundNeck(v, round, 2.2f);
    constexpr float step = 0.001f;
    const float x = std::abs(v.at.x), front = SmoothStep(-0.035f, 0.005f, v.at.z), height = NecklineHeight(kind, x, front);
    const float slope = (NecklineHeight(kind, x + step, front) - height) / step;
    const float distance = (height - v.at.y) / std::sqrt(1 + slope * slope);  // as in AroundNeck; where the edge is steep, it can be too short
    const float belowLowest = NecklineHeight(kind, 0, front) - v.at.y;
    return std::min(std::max(distance, belowLowest), FarInside);
}

float Gap(const Vertex& v, float halfWidth) {
    constexpr float shoulders = -0.012f, atNeck = 0.033f;  // the gap ends on top of the shoulders; there it is as wide as the neck
    if (halfWidth <= 0 || v.at.z < shoulders) return FarInside;
    const float onChest = halfWidth * (1 + 0.25f * SmoothStep(1.04f, 1.12f, v.at.y));  // the bust pulls it open
    const float half = Maths::Lerp(onChest, atNeck, SmoothStep(1.15f, 1.23f, v.at.y));
    return std::abs(v.at.x) - half + FarInside * SmoothStep(0.004f, shoulders, v.at.z);
}

float Armhole(const Vertex& v) {
    // clang-format off
    static const Curve seam{  // its distance from the middle, by height
        {1.000f, 0.1700f},
        {1.090f, 0.1200f},
        {1.125f, 0.1110f},  // armpit
        {1.150f, 0.1000f},
        {1.175f, 0.0925f},
        {1.200f, 0.0870f},
        {Heights::Nape, 0.0900f},  // top of the shoulder
    };
    // clang-format on
    return seam(v.at.y) - std::abs(v.at.x);
}

}  // namespace tools::figures
