// Lets arms swing, and the body move with them: see Dance.h.
#include <map>
#include <numeric>
#include <span>

#include "tools/figures/motions/Dance.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

namespace {

const Vector3 ShoulderPlace(14, 0, -2);  // measured as hands are

// The values of the frames near this one.
std::span<const float> Around(const std::vector<float>& values, int i, int distance) {
    const int from = std::max(i - distance, 0), to = std::min(i + distance, int(values.size()) - 1);
    return std::span(values).subspan(size_t(from), size_t(to - from + 1));
}

// Where the hand of one side is in each frame.
class HandPath {
public:
    HandPath(const std::vector<PoseValues>& frames, int side) {
        for (const PoseValues& dials : frames) places_.push_back(VectorAt(dials, side + HandOut));
    }
    int Last() const { return int(places_.size()) - 1; }
    Vector3 At(int i) const { return places_[size_t(std::clamp(i, 0, Last()))]; }
    float SpeedAt(int i) const { return Maths::Distance(At(i + 2), At(i - 2)) / 4 * FramesPerSecond; }  // centimetres a second
    Vector3 VelocityAt(int i) const { return (At(i + 3) - At(i - 3)) / 6 * FramesPerSecond; }
    // Its mean place from just before this frame until a little later.
    Vector3 SoonAt(int i) const {
        Vector3 mean;
        for (int by = -1; by <= 5; ++by) mean += At(i + by) / 7;
        return mean;
    }

private:
    std::vector<Vector3> places_;
};

// ---- from pose to pose ----

// How freely an arm can swing out, from 0 to 1: if the hand is on its way, but not in haste, beside the body, and not at the shoulder.
float FreedomOf(const HandPath& hand, int i) {
    const float speed = hand.SpeedAt(i);
    return SmoothStep(25, 90, speed) * SmoothStep(600, 250, speed) * SmoothStep(4, 16, hand.At(i).x) *
           SmoothStep(10, 30, Maths::Distance(hand.At(i), ShoulderPlace));
}

// Between two poses with long arms, an arm is long, too: its hand swings in an arc instead of taking the short way past the shoulder.
// seconds: see Rhythm::armTime
void SwingArm(std::vector<PoseValues>& frames, int side, float seconds) {
    const HandPath hand(frames, side);
    const int reach = int(seconds * FramesPerSecond / 2);
    std::vector<float> lengths, longest, missing;  // of the arm, in centimetres
    for (int i = 0; i <= hand.Last(); ++i) lengths.push_back(Maths::Distance(hand.At(i), ShoulderPlace));
    for (int i = 0; i <= hand.Last(); ++i) longest.push_back(std::ranges::max(Around(lengths, i, reach)));
    for (int i = 0; i <= hand.Last(); ++i) missing.push_back((std::ranges::min(Around(longest, i, reach)) - lengths[size_t(i)]) * FreedomOf(hand, i));
    for (int i = 0; i <= hand.Last(); ++i)
        AddVector(frames[size_t(i)], side + HandOut, (hand.At(i) - ShoulderPlace) * (MeanAround(missing, i, 2) / std::max(lengths[size_t(i)], 6.0f)));
}

// ---- while she holds a pose ----

// The beat at one moment. Parts of her body follow it one after another: `late` tells how many beats after the hips.
struct Beat {
    float count;  // how many times she has sunk

    float Aside(float late) const { return std::cos((count - late) * Maths::Pi); }                     // 1 on one beat, -1 on the next
    float Inward(float late) const { return 0.5f - 0.5f * std::cos((count - late) * 2 * Maths::Pi); }  // 0 on each beat, 1 between two
};

// A part of her trunk that goes on with the beat.
struct Habit {
    int dial;
    float degrees;
    float (Beat::*course)(float late) const;
    float late;
};
// clang-format off
constexpr Habit Habits[] = {
    {HipTurn, 7, &Beat::Aside, 0},
    {ChestTurn, -6, &Beat::Aside, 0.15f},
    {ChestTilt, 4, &Beat::Aside, 0.15f},
    {ChestLean, 3, &Beat::Inward, 0.1f},
    {HeadTilt, -5, &Beat::Aside, 0.35f},
    {HeadNod, 4, &Beat::Inward, 0.25f},
};
// clang-format on

// A raised hand is drawn in and thrown out again, and sways. If it lies on her body, only the elbow moves. `share`: how much, from 0 to 1
void GoOnWithArm(PoseValues& dials, int side, const Beat& beat, float share) {
    const Vector3 hand = VectorAt(dials, side + HandOut);
    const float isFree = Maths::Clamp01(std::max({hand.x - 14, hand.z - 20, hand.y - 24}) / 8), raised = SmoothStep(0, 25, hand.y);
    const float besideHead = BesideHead(dials, side, 1.25f);
    AddVector(dials, side + HandOut, (hand - ShoulderPlace) * (-0.22f * beat.Inward(0.12f) * share * isFree));
    dials[side + HandOut] += SignOf(side) * (3 + 3 * raised) * beat.Aside(0.2f) * share * isFree;
    dials[side + HandOut] += std::max(BesideHead(dials, side, 1.25f) - besideHead, 0.0f);  // it comes no nearer to her face than it was
    dials[side + Shoulder] += (4 * beat.Inward(0.05f) - 4 * SignOf(side) * beat.Aside(0.1f)) * share;
    dials[side + Elbow] += 9 * SignOf(side) * beat.Aside(0.25f) * share * (1 - isFree);
}

// How still a hand is in each frame, from 0 to 1.
std::vector<float> StillnessOf(const HandPath& hand) {
    std::vector<float> still, smooth;
    for (int i = 0; i <= hand.Last(); ++i) still.push_back(SmoothStep(110, 25, hand.SpeedAt(i)));
    for (int i = 0; i <= hand.Last(); ++i) smooth.push_back(MeanAround(still, i, 4));
    return smooth;
}

void GoOn(std::vector<PoseValues>& frames, const Rhythm& rhythm) {
    const std::vector<float> left = StillnessOf({frames, Left}), right = StillnessOf({frames, Right});
    const float energy = std::clamp(0.55f + 0.22f * rhythm.sinks, 0.7f, 1.15f);
    for (size_t i = 0; i < frames.size(); ++i) {
        const float seconds = float(i) / FramesPerSecond, share = energy * (1 - rhythm.RestAt(seconds));
        const Beat beat{rhythm.CountAt(seconds)};
        for (const Habit& habit : Habits)
            frames[i][habit.dial] += habit.degrees * (share * std::min(left[i], right[i])) * (beat.*habit.course)(habit.late);
        GoOnWithArm(frames[i], Left, beat, share * left[i]);
        GoOnWithArm(frames[i], Right, beat, share * right[i]);
    }
}

// ---- the body follows the arms ----

// Before a movement, she draws back a little.
void DrawBack(std::vector<PoseValues>& frames) {
    constexpr float share = 0.16f;
    constexpr size_t early = 4;  // frames
    std::vector<int> moving;     // the dials of chest, head and hands
    for (int dial = ChestTurn; dial < TravelX; ++dial) moving.push_back(dial);
    for (const int side : Sides) moving.insert(moving.end(), {side + HandOut, side + HandUp, side + HandAhead});
    for (size_t i = 0; i < frames.size(); ++i) {
        const PoseValues& soon = frames[std::min(i + early, frames.size() - 1)];
        for (const int dial : moving) frames[i][dial] -= share * (soon[dial] - frames[i][dial]);
    }
}

// The side of a raised arm gets longer, and a shoulder goes along with a hand that reaches ahead.
void BendWithArm(PoseValues& dials, int side, Vector3 hand) {
    dials[ChestTilt] -= SignOf(side) * 0.075f * (std::clamp(hand.y, -30.0f, 45.0f) + 30);
    dials[ChestTurn] -= SignOf(side) * 0.3f * (std::clamp(hand.z, -10.0f, 35.0f) - 12);
    dials[ChestLean] -= 0.04f * std::max(hand.y, 0.0f);
}

// How many centimetres outward a hand must move, so that it doesn't pass before her face. A quick one keeps a larger distance.
float BeforeFace(const PoseValues& dials, int side, Vector3 hand, Vector3 velocity) {
    // When she has turned aside, it comes before her face; and the more so for a camera on her other side.
    const float turn = std::abs(dials[TravelTurn]) < 30 ? dials[TravelTurn] * Maths::ToRadians : 0;
    const float inward = std::max(-SignOf(side) * hand.z * std::sin(1.7f * turn), 0.0f), speed = std::hypot(velocity.x, velocity.y);
    float out = dials[side + HandOut];
    const auto keepOutward = [&](float share, float least) { out += share * std::max(least + inward - out, 0.0f); };
    keepOutward(Smooth(1.3f - std::abs(hand.y - 16) / 15) * SmoothStep(3, 12, hand.z), 17);
    keepOutward(Smooth(1.6f - std::abs(hand.y - 14) / 17) * SmoothStep(-4, 6, hand.z) * SmoothStep(40, 110, speed), 26);
    return out - dials[side + HandOut];
}

// Leads hands around her face, in arcs that begin early enough.
void KeepOffFace(std::vector<PoseValues>& frames, int side, const HandPath& path) {
    constexpr int reach = 3;  // frames
    std::vector<float> needed, most;
    for (int i = 0; i <= path.Last(); ++i) needed.push_back(BeforeFace(frames[size_t(i)], side, path.SoonAt(i), path.VelocityAt(i)));
    for (int i = 0; i <= path.Last(); ++i) most.push_back(std::ranges::max(Around(needed, i, reach)));
    for (int i = 0; i <= path.Last(); ++i) frames[size_t(i)][side + HandOut] += MeanAround(most, i, reach);
}

// Fingers arrive after the palm.
void TrailFingers(PoseValues& dials, int side, Vector3 velocity) {
    if (dials[side + Aim] > 0) AddVector(dials, side + FingersOut, velocity / -420);
}

}  // namespace

float MeanAround(const std::vector<float>& values, int frame, int distance) {
    const auto near = Around(values, frame, distance);
    return std::accumulate(near.begin(), near.end(), 0.0f) / float(near.size());
}

void MoveArms(std::vector<PoseValues>& frames, const Rhythm& rhythm) {
    for (const int side : Sides) SwingArm(frames, side, rhythm.armTime);
    GoOn(frames, rhythm);
    const std::map<int, HandPath> paths{{Left, {frames, Left}}, {Right, {frames, Right}}};
    DrawBack(frames);
    for (const auto& [side, path] : paths) {
        KeepOffFace(frames, side, path);
        for (int i = 0; i <= path.Last(); ++i) {
            BendWithArm(frames[size_t(i)], side, path.SoonAt(i));
            TrailFingers(frames[size_t(i)], side, path.VelocityAt(i));
        }
    }
}

}  // namespace tools::figures
