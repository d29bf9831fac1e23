/*
 * Decides which bones move each part of the skin, and how strongly. The trunk is a function of
 * position: TrunkWeights shares out a point between bones from the neck down to the hips. Arms and
 * legs are lists of rings, ordered from the trunk outward, and LimbRing::At gives the weights at a
 * place around one ring. ArmRings and LegRings write down the plain rings and let JointRings make
 * the six at the elbow or knee. Bones come from the standard skeleton, partly by name, so those
 * names must exist there.
 */
#include "tools/figures/body/SkinWeights.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

// Bones take their shares one after another, each from what the earlier ones left, and the hips
// get the remainder, so the shares sum to 1. The order therefore matters. At x = 0, y = 0.97, the
// chest takes nothing, the waist half, and the base all of the other half, so that nothing is left
// for the hips.
Weights TrunkWeights(Vector3 at) {
    static const Skeleton& s = Skeleton::Standard();
    static const int neck = s.Find("KUBI_RT"), armpits[] = {s.Find("WAKI_L"), s.Find("WAKI_R")};
    static const int creases[] = {s.Find("HIPCREASE_L"), s.Find("HIPCREASE_R")}, seats[] = {s.Find("SHIRI_L"), s.Find("SHIRI_R")};
    // This indexes the pairs above, left first. In the middle of the body `aside` is 0 for all
    // paired bones, so the change of side makes no jump there.
    const int side = at.x > 0;
    const auto above = [&](float from, float to) { return SmoothStep(from, to, at.y); };  // heights
    const auto aside = [&](float from, float to) { return SmoothStep(from, to, std::abs(at.x)); };
    Weights weights;
    float rest = 1;
    const auto take = [&](int bone, float share) {  // of what earlier bones have left
        weights.Add(bone, rest * share);
        rest *= 1 - share;
    };
    take(neck, 0.9f * above(Heights::Shoulders, 1.30f));
    take(armpits[side], 0.45f * aside(0.05f, 0.115f) * above(1.13f, 1.17f) * (1 - above(1.22f, 1.25f)));
    // Shoulders go up with raised arms, from the neck on.
    take(Bones::Side(Bones::CollarL, side), 0.9f * aside(0.005f, 0.05f) * above(1.205f, 1.24f));
    // The same bone again, but from further down and further out. Where both shares are full, the
    // collar gets 0.9 + 0.1 * 0.55 = 0.955 of what was left before them.
    take(Bones::Side(Bones::CollarL, side), 0.55f * aside(0.05f, 0.115f) * above(1.15f, 1.23f));
    // The front of the hip follows the crease and the back the seat, by half at most; this fades
    // out between heights 0.83 and 0.92.
    take(at.z > 0 ? creases[side] : seats[side], 0.5f * aside(0.01f, 0.08f) * (1 - above(0.83f, 0.92f)));
    take(Bones::Chest, above(1.03f, 1.11f));
    take(Bones::Waist, above(0.92f, 1.02f));
    take(Bones::Base, above(0.87f, 0.95f));
    weights.Add(Bones::Hips, rest);
    return weights;
}

// Away from joints, `outer` is -1 and the whole ring has the same weights. At a joint, `fold` and
// `corner` are never both above 0, so the shares stay between 0 and 1 and sum to 1. For example,
// inward = 0.5 gives half `weights` and half `inner`, while -0.7 and below gives the outer bone
// alone.
Weights LimbRing::At(float inward) const {
    if (outer < 0) return weights;
    const float fold = SmoothStep(0.2f, 0.8f, inward), corner = SmoothStep(0, -0.7f, inward);
    return {{weights, 1 - fold - corner}, {inner, fold}, {outer, corner}};
}

// The six rings around an elbow or a knee, which has a helper bone NAME, and another one for each of them: NAME1 to NAME6.
static std::vector<LimbRing> JointRings(const std::array<float, 6>& along, int upper, int lower, const std::string& name, int side) {
    const Skeleton& s = Skeleton::Standard();
    const std::string end = Bones::SuffixOf(side);
    const int joint = s.Find(name + end);
    constexpr struct {
        float ofJoint, ofJointInside;  // how far the joint's bone moves the ring, and how far its inner side. A soft crease needs both
    } shares[] = {{0.10f, 0}, {0.45f, 0.2f}, {1, 0.5f}, {1, 0.5f}, {0.45f, 0.2f}, {0.10f, 0}};
    std::vector<LimbRing> rings;
    for (int i = 0; i < 6; ++i) {
        // Three rings lie on each side of the joint, and each group follows its own half of the
        // limb.
        const int half = i < 3 ? upper : lower;
        const auto& [ofJoint, ofJointInside] = shares[i];
        // The second ring, for example, follows the joint's bone by 0.45 and the upper half by
        // 0.55, but on its inner side by 0.2 and 0.8. The number in the outer bone's name comes
        // before the suffix of the side.
        rings.push_back({along[i],
                         {{half, 1 - ofJoint}, {joint, ofJoint}},
                         {{half, 1 - ofJointInside}, {joint, ofJointInside}},
                         s.Find(name + std::to_string(i + 1) + end)});
    }
    return rings;
}

// The parts must come in order along the limb, as they are joined without sorting.
static std::vector<LimbRing> Chained(std::vector<LimbRing> upper, const std::vector<LimbRing>& joint, const std::vector<LimbRing>& lower) {
    upper.insert(upper.end(), joint.begin(), joint.end());
    upper.insert(upper.end(), lower.begin(), lower.end());
    return upper;
}

std::vector<LimbRing> ArmRings(int side) {
    const Skeleton& s = Skeleton::Standard();
    const std::string end = Bones::SuffixOf(side);
    const int collar = Bones::Side(Bones::CollarL, side), upperArm = Bones::Side(Bones::UpperArmL, side);
    const int forearm = Bones::Side(Bones::ForearmL, side), hand = Bones::Side(Bones::HandL, side);
    const int armpit = s.Find("WAKI" + end), root = s.Find("KATA_RT" + end), half = s.Find("KATA_MD" + end);
    const int lowerHalf = s.Find("UDE_MD" + end), wrist = s.Find("TEKUBI" + end);
    // Here `along` grows from the shoulder to the wrist. The shares of each ring must sum to 1, as
    // in 0.48 + 0.27 + 0.25.
    return Chained({{0.022f, {{root, 0.48f}, {armpit, 0.27f}, {collar, 0.25f}}},
                    {0.061f, {{root, 0.82f}, {half, 0.11f}, {collar, 0.07f}}},
                    {0.110f, half},
                    {0.152f, {{half, 0.35f}, {upperArm, 0.65f}}},
                    {0.172f, upperArm}},
                   JointRings({0.1840f, 0.1970f, 0.2058f, 0.2142f, 0.2230f, 0.2360f}, upperArm, forearm, "HIJI", side),
                   {{0.248f, forearm},
                    {0.274f, {{forearm, 0.82f}, {lowerHalf, 0.18f}}},
                    {0.316f, lowerHalf},
                    {0.363f, {{lowerHalf, 0.32f}, {wrist, 0.50f}, {hand, 0.18f}}},
                    {0.392f, {{wrist, 0.55f}, {hand, 0.45f}}}});
}

std::vector<LimbRing> LegRings(int side) {
    const Skeleton& s = Skeleton::Standard();
    const std::string end = Bones::SuffixOf(side);
    const int thigh = Bones::Side(Bones::ThighL, side), shin = Bones::Side(Bones::ShinL, side), foot = Bones::Side(Bones::FootL, side);
    const int seat = s.Find("SHIRI" + end), root = s.Find("MOMO_RT" + end), half = s.Find("MOMO_MD" + end), ankle = s.Find("ASHIKUBI" + end);
    // Here `along` is a height, so it falls from ring to ring, also in the six of the knee.
    return Chained({{0.785f, {{root, 0.7f}, {seat, 0.3f}}},
                    {0.725f, {{root, 0.85f}, {half, 0.15f}}},
                    {0.655f, half},
                    {0.575f, {{half, 0.3f}, {thigh, 0.7f}}},
                    {0.535f, thigh}},
                   JointRings({0.502f, 0.486f, 0.475f, 0.465f, 0.454f, 0.438f}, thigh, shin, "HIZAKOZO", side),
                   {{0.395f, shin},
                    {0.310f, shin},
                    {0.190f, shin},
                    {0.115f, {{shin, 0.75f}, {ankle, 0.25f}}},
                    {0.080f, {{ankle, 0.5f}, {foot, 0.5f}}},
                    {0.055f, foot}});
}

}  // namespace tools::figures
