#include "tools/figures/clothes/SkirtShape.h"

#include "engine/core/Format.h"
#include "tools/figures/body/Body.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

static constexpr int Chains = 8;                               // around the skirt
static constexpr float FirstBone = 0.12f, BoneLength = 0.44f;  // of a chain, as shares of the skirt's length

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
    return std::pow(std::abs(2 * (phase - std::floor(phase)) - 1), 2.1f);
}

float Pleats::Wave(float angle) const {
    return isSharp ? 0.5f - 0.55f * Valley(angle) : 0.35f - 1.2f * Valley(angle) * (1 + 0.25f * std::sin(3 * angle + 1));
}

std::vector<float> Pleats::Corners(bool arePetals) const {
    // Where a fold has its corners, as shares of its width. Round ones need more.
    static const std::vector<float> sharp{0.0f, 0.37f, 0.75f}, soft{0.0f, 0.12f, 0.34f, 0.66f, 0.88f},
        petal{0.0f, 0.08f, 0.21f, 0.36f, 0.5f, 0.64f, 0.79f, 0.92f};
    std::vector<float> angles;
    for (int fold = 0; fold < count; ++fold)
        for (const float part : isSharp ? sharp : arePetals ? petal : soft) {
            const float phase = fold + part;
            float angle = phase * 2 * Maths::Pi / count;
            // Uneven() needs the angle that is looked for, so it is found by repeated correction.
            for (int i = 0; i < 12; ++i) angle = (phase - Uneven(angle)) * 2 * Maths::Pi / count;
            angles.push_back(std::fmod(angle + 2 * Maths::Pi, 2 * Maths::Pi));
        }
    std::ranges::sort(angles);
    return angles;
}

float SkirtShape::WholeAt(float angle) const { return length + slant * (0.5f - 0.5f * std::cos(angle)) - aside * 0.5f * std::sin(angle); }

float SkirtShape::LengthAt(float angle) const {
    if (open <= 0) return WholeAt(angle) - points * folds.Notch(angle);
    const float fromFront = std::abs(std::remainder(angle, 2 * Maths::Pi));
    const float kept = 0.08f + 0.92f * SmoothStep(0.2f * open, 1.7f * open, fromFront);
    const float petals = SmoothStep(1.2f * open, 2.2f * open, fromFront);  // along the cut, notches would look torn
    return (WholeAt(angle) - points * folds.Notch(angle) * petals) * kept;
}

float SkirtShape::DownAt(float angle, float y) const { return std::max(0.0f, (high - y) / WholeAt(angle)); }

float SkirtShape::RadiusAt(float angle, float y) const { return RadiusAt(angle, y, depth * folds.Wave(angle) * std::pow(DownAt(angle, y), 0.8f)); }

// A skirt lies close to the hips, and hangs free below them.
float SkirtShape::RadiusAt(float angle, float y, float wave) const {
    constexpr float lowestHip = 0.90f;
    const float down = high - y, share = DownAt(angle, y), room = 0.010f * SmoothStep(0, 0.2f, share);
    const float onHips = TrunkRadius(angle, std::max(y, lowestHip)) + room;
    const float slope = flare * (1 + bell * (1 - down / reach));
    const float hanging = TrunkRadius(angle, high) + 0.024f * SmoothStep(0, 0.3f, down) + slope * down;
    const float underOthers = 1 - 0.045f * below * share;  // narrower, so that it fits below other skirts
    const float radius = std::max(hanging, onHips) * underOthers + 0.0045f - 0.005f * below;
    return std::max(radius * (1 + wave), clothed(angle, y) + room);
}

void WidenSkirt(Vertex& v) { Widen(v, std::max(v.at.y, 0.83f)); }

// How far the hem's bones follow the thigh: 1 is as far as it turns. Otherwise the thigh would come through the cloth. top, next: the first two
// joints of the chain. The wider the skirt stands out there, the less it has to turn.
static int PercentOfThigh(float angle, Vector3 top, Vector3 next) {
    const float steep = 1 - std::acos(-UnitVector(next - top).y) / (Maths::Pi / 2);
    const bool isInFront = std::cos(angle) > 0;
    return std::max(int((isInFront ? 75 : 40) * steep), 5);
}

// Each chain hangs on a bone that follows the thigh. No chain is between the legs.
void SkirtLayers::HangChains(const SkirtShape& first, Skeleton& skeleton) {
    hung_ = first;
    for (int number = 0; number < Chains; ++number) {
        const float angle = 2 * Maths::Pi * (number + 0.5f) / Chains;
        const auto jointAt = [&](int bone) {
            const float y = first.high - first.WholeAt(angle) * (FirstBone + BoneLength * bone);
            return PointOver(first, angle, y, first.RadiusAt(angle, y, 0));
        };
        const int side = angle < Maths::Pi ? 1 : 0;
        int parent = int(skeleton.bones.size());  // the next bone, whose name tells Skeleton::Follow how it follows the thigh
        const std::string hem =
            Format("HEM_{0}__slerp_MOMO{1}__i{2}_x0", number + 1, Bones::SuffixOf(side), PercentOfThigh(angle, jointAt(0), jointAt(1)));
        skeleton.bones.push_back({hem, Bones::Hips, jointAt(0), skeleton.bones[Bones::Side(Bones::ThighL, side)].turn});
        SwayChain& chain = chains.emplace_back(SwayChain{.stiff = 0.0045f, .drag = 0.24f, .radius = 0.014f});
        for (int i = 0; i <= 2; ++i) {
            const Vector3 at = jointAt(i);
            const std::string name = Format("SKIRT_{0}_{1}", number + 1, i + 1);
            parent = skeleton.Add(name, parent, at, UnitVector(jointAt(i + 1) - at), Maths::Normalize(Vector3(at.x, 0, at.z)));
            chain.bones.push_back(parent);
        }
    }
}

// The hips hold a skirt at its top. Farther down, the two nearest chains move it.
Weights SkirtLayers::Swinging(Vector3 at) const {
    if (chains.empty()) return Bones::Hips;
    const float angle = std::atan2(at.x, at.z), around = (angle < 0 ? angle + 2 * Maths::Pi : angle) / (2 * Maths::Pi);
    const float position = around * Chains + Chains - 0.5f, toNext = Smooth(position - std::floor(position));  // position: between two chains
    const float down = std::max(0.0f, ((hung_.high - at.y) / hung_.WholeAt(angle) - FirstBone) / BoneLength);  // in bones
    constexpr float least = 0.002f;  // by this, pictures know that it belongs to a skirt
    const float first = std::max(SmoothStep(0, 0.6f, down), least), second = SmoothStep(0.75f, 1.6f, down);
    Weights weights;
    for (auto [number, part] : {std::pair(int(position), 1 - toNext), std::pair(int(position) + 1, toNext)}) {
        const std::vector<int>& bones = chains[number % Chains].bones;
        weights.Add(Bones::Hips, part * (1 - first));
        weights.Add(bones[0], part * first * (1 - second));
        weights.Add(bones[1], part * first * second);
    }
    return weights;
}

float SkirtLayers::FrontHem() const {
    float hem = 1;
    for (const SkirtShape& shape : shapes) hem = std::min(hem, shape.HemAt(0));
    return hem;
}

float SkirtLayers::RadiusAt(float angle, float y, float gap) const {
    float radius = 0;
    for (size_t i = 0; i < shapes.size(); ++i) {
        const SkirtShape& shape = shapes[i];
        if (y >= shape.high) continue;
        const float down = (shape.high - y) / shape.LengthAt(angle), apart = gap * (shapes.size() - i) * std::min(1.0f, down * 4);
        // What lies over a skirt hangs straight down from its hem.
        radius = std::max(radius, shape.RadiusAt(angle, std::max(y, shape.HemAt(angle))) + 0.0015f + apart);
    }
    return radius;
}

Vector3 SkirtLayers::PointOver(const SkirtShape& shape, float angle, float y, float radius) const {
    const bool fitsIn = std::ranges::all_of(shapes, [&](const SkirtShape& below) { return below.folds == shape.folds; });
    const float under = y - (fitsIn ? 0.015f : 0.045f) * shape.DownAt(angle, y);  // a little lower, because this skirt is straight between its rows
    radius = std::max(radius, RadiusAt(angle, under, 0.008f));
    if (!fitsIn)  // other folds may stand out between two corners of this skirt
        for (const float offset : {-0.18f, -0.12f, -0.06f, 0.06f, 0.12f, 0.18f}) radius = std::max(radius, RadiusAt(angle + offset, under, 0.012f));
    return {std::sin(angle) * radius, y, std::cos(angle) * radius};
}

}  // namespace tools::figures
