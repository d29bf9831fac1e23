#include "tools/figures/clothes/SkirtShape.h"

#include "tools/figures/body/Body.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

float Pleats::Uneven(float angle) const { return isSharp ? 0 : 0.17f * std::sin(2 * angle + 0.7f) + 0.11f * std::sin(5 * angle + 2); }

float Pleats::Phase(float angle) const { return count * angle / (2 * Maths::Pi) + Uneven(angle); }

float Pleats::Valley(float angle) const {
    const float phase = Phase(angle), share = phase - std::floor(phase);
    if (isSharp) return share < 0.75f ? 1 - share / 0.75f : (share - 0.75f) / 0.25f;
    const float high = std::sin(share * Maths::Pi);
    return 1 - std::pow(high * high + 0.01f, 0.35f);
}

float Pleats::Notch(float angle) const {
    const float phase = Phase(angle);
    return std::pow(std::abs(2 * (phase - std::floor(phase)) - 1), 1.4f);
}

float Pleats::Wave(float angle) const {
    return isSharp ? 0.5f - 0.55f * Valley(angle) : 0.35f - 1.2f * Valley(angle) * (1 + 0.25f * std::sin(3 * angle + 1));
}

std::vector<float> Pleats::Corners(bool arePetals) const {
    static const std::vector<float> sharp{0.0f, 0.37f, 0.75f}, soft{0.0f, 0.12f, 0.34f, 0.66f, 0.88f}, petal{0.0f, 0.12f, 0.30f, 0.5f, 0.70f, 0.88f};
    std::vector<float> angles;
    for (int fold = 0; fold < count; ++fold)
        for (const float part : isSharp ? sharp : arePetals ? petal : soft) {
            const float phase = fold + part;
            float angle = phase * 2 * Maths::Pi / count;
            for (int i = 0; i < 12; ++i) angle = (phase - Uneven(angle)) * 2 * Maths::Pi / count;
            angles.push_back(std::fmod(angle + 2 * Maths::Pi, 2 * Maths::Pi));
        }
    std::ranges::sort(angles);
    return angles;
}

float SkirtShape::WholeAt(float angle) const { return length + slant * (0.5f - 0.5f * std::cos(angle)) - aside * 0.5f * std::sin(angle); }

float SkirtShape::LengthAt(float angle) const {
    const float kept = open > 0 ? 0.08f + 0.92f * SmoothStep(0.2f * open, 1.7f * open, std::abs(std::remainder(angle, 2 * Maths::Pi))) : 1;
    return (WholeAt(angle) - points * folds.Notch(angle)) * kept;
}

float SkirtShape::DownAt(float angle, float y) const { return std::max(0.0f, (high - y) / WholeAt(angle)); }

float SkirtShape::RadiusAt(float angle, float y) const {
    return RadiusAt(angle, y, depth * folds.Wave(angle) * std::pow(DownAt(angle, y), 0.8f));
}

// A skirt lies close to the hips, and hangs free below them.
float SkirtShape::RadiusAt(float angle, float y, float wave) const {
    const float t = DownAt(angle, y), room = 0.010f * SmoothStep(0, 0.2f, t), drop = high - y;
    const float hip = TrunkRadius(angle, std::max(y, 0.90f)) + room, waist = TrunkRadius(angle, high);
    const float free = waist + 0.024f * SmoothStep(0, 0.3f, drop) + flare * drop * (1 + bell - bell * drop / reach);
    const float radius = (std::max(free, hip) * (1 - 0.045f * below * t) + 0.0045f - below * 0.005f) * (1 + wave);
    return std::max(radius, clothed(angle, y) + room);
}

}  // namespace tools::figures
