#include "tools/figures/clothes/Pieces.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

float AroundNeck(const Vertex& v, float front, float bend) {
    constexpr float wide = 0.041f, high = 1.262f;  // where the neck begins
    const float behind = std::max(std::hypot(v.at.x, v.at.z + 0.024f) - wide, 1.225f - v.at.y);
    const float aside = std::pow(std::abs(v.at.x) / wide, bend - 1) * (high - front) / wide, steep = bend * aside;
    const float ahead = (front + aside * std::abs(v.at.x) - v.at.y) / std::sqrt(1 + steep * steep);
    return std::min(Maths::Lerp(behind, ahead, SmoothStep(-0.018f, 0.012f, v.at.z)), 0.2f);
}

float Neckline(const Vertex& v, std::string_view kind) {
    if (kind == "v") return AroundNeck(v, Heights::Chest, 1.05f);
    if (kind == "collar") return AroundNeck(v, Heights::Shoulders, 1.3f);
    if (kind == "round") return AroundNeck(v, 1.222f, 2.2f);
    struct Cut {
        float front, back, side, bend;
    };
    const Cut cut = kind == "high"     ? Cut{1.285f, 1.29f, 0.06f, 2}
                    : kind == "square" ? Cut{1.178f, 1.215f, 0.065f, 7}
                    : kind == "sweet"  ? Cut{1.150f, Heights::Chest, 0.5f, 2}
                    : kind == "bare"   ? Cut{Heights::Chest, 1.170f, 0.5f, 2}
                                       : Cut{1.205f, 1.225f, 0.088f, 3};
    const float x = std::abs(v.at.x), t = SmoothStep(-0.035f, 0.005f, v.at.z);
    const float middle = cut.back + (cut.front - cut.back) * t;
    float edge = middle + (1.295f - middle) * std::pow(x / cut.side, cut.bend);
    if (kind == "sweet") edge = 1.150f + (1.168f - 1.150f) * (1 - t) + 0.020f * std::sin(std::min(x / 0.10f, 1.0f) * Maths::Pi * 0.9f) * t;
    if (kind == "bare") edge = middle;
    return std::min(edge - v.at.y, 0.2f);
}

float Gap(const Vertex& v, float half) {
    if (half <= 0 || v.at.z < -0.012f) return 0.2f;
    const float wide = Maths::Lerp(half * (1 + 0.25f * SmoothStep(1.04f, 1.12f, v.at.y)), 0.033f, SmoothStep(1.15f, 1.23f, v.at.y));
    return std::abs(v.at.x) - wide + 0.2f * SmoothStep(0.004f, -0.012f, v.at.z);
}

float Armhole(const Vertex& v) {
    static const Curve seam{{1.00f, 0.170f}, {1.09f, 0.130f}, {1.125f, 0.118f}, {1.15f, 0.105f}, {1.175f, 0.0925f}, {1.20f, 0.0870f}, {1.225f, 0.0900f}};
    return seam(v.at.y) - std::abs(v.at.x);
}

}  // namespace tools::figures
