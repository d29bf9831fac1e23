// Lets arms swing, the trunk follow them, and knees keep time with the music: see Dance.h.
#include "tools/figures/motions/Dance.h"

#include <numeric>
#include <span>

#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

namespace {

struct Flair {
    float size;        // factor for gestures, and for how far she sinks with the beat
    float hips;        // factor for how far they tilt
    float tilt, turn;  // of the head, in degrees
    float arms;        // how much higher she raises them, in centimetres
    int late;          // frames by which she is behind the music
};
constexpr Flair Flairs[Dancers] = {{1.04f, 1.1f, 0, 0, 0, 0}, {0.95f, 0.8f, 7, -5, -7, 1}, {1.03f, 1.25f, -6, 4, 5, 0},
                                    {0.92f, 1, -8, 6, 8, 2}, {1.06f, 1.15f, 6, -7, -5, 1}};

// The values of the frames near this one.
std::span<const float> Around(const std::vector<float>& values, int i, int distance) {
    const int from = std::max(i - distance, 0), to = std::min(i + distance, int(values.size()) - 1);
    return std::span(values).subspan(size_t(from), size_t(to - from + 1));
}
float MeanAround(const std::vector<float>& values, int i, int distance) {
    const auto near = Around(values, i, distance);
    return std::accumulate(near.begin(), near.end(), 0.0f) / float(near.size());
}

// Between two poses with long arms, an arm is long, too: its hand swings in an arc instead of taking the short way past the shoulder.
// seconds: see Rhythm::armTime
void SwingArm(std::vector<PoseValues>& frames, int side, float seconds) {
    const Vector3 shoulder(14, 0, -2);
    const int last = int(frames.size()) - 1, reach = int(seconds * FramesPerSecond / 2);
    const auto handAt = [&](int i) { return VectorAt(frames[size_t(std::clamp(i, 0, last))], side + HandOut); };
    std::vector<float> lengths, longest, missing;
    for (int i = 0; i <= last; ++i) lengths.push_back(Maths::Distance(handAt(i), shoulder));
    for (int i = 0; i <= last; ++i) longest.push_back(std::ranges::max(Around(lengths, i, reach)));
    for (int i = 0; i <= last; ++i) {
        const float length = lengths[size_t(i)], speed = Maths::Distance(handAt(i + 2), handAt(i - 2)) / 4 * FramesPerSecond;  // centimetres a second
        const float share = SmoothStep(25, 90, speed) * SmoothStep(600, 250, speed) * SmoothStep(4, 16, handAt(i).x) * SmoothStep(10, 30, length);
        missing.push_back((std::ranges::min(Around(longest, i, reach)) - length) * share);
    }
    for (int i = 0; i <= last; ++i) {
        AddVector(frames[size_t(i)], side + HandOut, (handAt(i) - shoulder) * (MeanAround(missing, i, 2) / std::max(lengths[size_t(i)], 6.0f)));
    }
}

// How still a hand is in each frame, from 0 to 1.
std::vector<float> StillnessOf(const std::vector<PoseValues>& frames, int side) {
    const int last = int(frames.size()) - 1;
    const auto handAt = [&](int i) { return VectorAt(frames[size_t(std::clamp(i, 0, last))], side + HandOut); };
    std::vector<float> still, smooth;
    for (int i = 0; i <= last; ++i) still.push_back(SmoothStep(110, 25, Maths::Distance(handAt(i + 2), handAt(i - 2)) / 4 * FramesPerSecond));
    for (int i = 0; i <= last; ++i) smooth.push_back(MeanAround(still, i, 4));
    return smooth;
}

// What she holds goes on with the music: a raised hand is drawn in between two beats and thrown out again on the next one, hips swing below it,
// and chest, shoulders and head follow one after another.
void GoOn(std::vector<PoseValues>& frames, const Rhythm& rhythm) {
    const std::vector<float> left = StillnessOf(frames, Left), right = StillnessOf(frames, Right);
    const float energy = std::clamp(0.55f + 0.22f * rhythm.sinks, 0.7f, 1.15f);
    for (size_t i = 0; i < frames.size(); ++i) {
        PoseValues& dials = frames[i];
        const float seconds = float(i) / FramesPerSecond, sunk = seconds * rhythm.tempo / 60 / rhythm.sinkingTime;
        const float share = energy * (1 - Maths::Clamp01(seconds - rhythm.rests)), held = share * std::min(left[i], right[i]);
        // late: beats after the hips
        const auto swing = [&](float late) { return std::cos((sunk - late) * Maths::Pi); };
        const auto drawnIn = [&](float late) { return 0.5f - 0.5f * std::cos((sunk - late) * 2 * Maths::Pi); };
        dials[HipTurn] += 7 * held * swing(0);
        dials[ChestTurn] -= 6 * held * swing(0.15f);
        dials[ChestTilt] += 4 * held * swing(0.15f);
        dials[ChestLean] += 3 * held * drawnIn(0.1f);
        dials[HeadTilt] -= 5 * held * swing(0.35f);
        dials[HeadNod] += 4 * held * drawnIn(0.25f);
        for (const int side : Sides) {
            const Vector3 shoulder(14, 0, -2), hand = VectorAt(dials, side + HandOut), arm = hand - shoulder;
            const float still = share * (side == Left ? left : right)[i], isFree = Maths::Clamp01(std::max({hand.x - 14, hand.z - 20, hand.y - 24}) / 8);
            const float besideHead = BesideHead(dials, side, 1.25f), raised = SmoothStep(0, 25, hand.y);
            AddVector(dials, side + HandOut, arm * (-0.22f * drawnIn(0.12f) * still * isFree));
            dials[side + HandOut] += SignOf(side) * (3 + 3 * raised) * swing(0.2f) * still * isFree;
            dials[side + HandOut] += std::max(BesideHead(dials, side, 1.25f) - besideHead, 0.0f);
            dials[side + Shoulder] += (4 * drawnIn(0.05f) - 4 * SignOf(side) * swing(0.1f)) * still;
            dials[side + Elbow] += 9 * SignOf(side) * swing(0.25f) * still * (1 - isFree);
        }
    }
}

// The side of a raised arm gets longer, and a shoulder goes along with a hand that reaches ahead. No hand passes before her face, and fingers
// arrive after the palm. Before she moves, she draws back a little.
void FollowArms(std::vector<PoseValues>& frames) {
    constexpr float drawnBack = 0.16f;
    const std::vector<PoseValues> original = frames;
    for (int i = 0; i < int(frames.size()); ++i) {
        PoseValues& dials = frames[size_t(i)];
        const auto later = [&](int by) -> const PoseValues& { return original[size_t(std::clamp(i + by, 0, int(original.size()) - 1))]; };
        for (size_t dial = ChestTurn; dial < TravelX; ++dial) dials[dial] -= drawnBack * (later(4)[dial] - later(0)[dial]);
        for (const int side : Sides) {
            const auto handAt = [&](int by) { return VectorAt(later(by), side + HandOut); };
            AddVector(dials, side + HandOut, (handAt(4) - handAt(0)) * -drawnBack);
            Vector3 hand;  // its mean place
            for (int by = -1; by <= 5; ++by) hand += handAt(by) / 7;
            const Vector3 speed = (handAt(3) - handAt(-3)) / 6 * FramesPerSecond;  // centimetres a second
            dials[ChestTilt] -= SignOf(side) * 0.075f * (std::clamp(hand.y, -30.0f, 45.0f) + 30);
            dials[ChestTurn] -= SignOf(side) * 0.3f * (std::clamp(hand.z, -10.0f, 35.0f) - 12);
            dials[ChestLean] -= 0.04f * std::max(hand.y, 0.0f);
            const float turn = std::abs(dials[TravelTurn]) < 30 ? dials[TravelTurn] * Maths::ToRadians : 0;
            // As she has turned aside, it comes before her face; and the more so for a camera on her other side.
            const float comesInward = std::max(-SignOf(side) * hand.z * std::sin(1.7f * turn), 0.0f);
            const auto keepOutward = [&](float share, float least) {
                dials[side + HandOut] += share * std::max(least + comesInward - dials[side + HandOut], 0.0f);
            };
            keepOutward(Smooth(1.3f - std::abs(hand.y - 16) / 15) * SmoothStep(3, 12, hand.z), 17);
            const float fast = SmoothStep(40, 110, std::hypot(speed.x, speed.y));
            keepOutward(Smooth(1.6f - std::abs(hand.y - 14) / 17) * SmoothStep(-4, 6, hand.z) * fast, 26);
            if (dials[side + Aim] > 0) AddVector(dials, side + FingersOut, speed / -420);
        }
    }
}

// A free hand continues the line of its arm. If its wrist bent as far as that of a hand on a hip, it would hang there as if broken.
void KeepWristsLong(PoseValues& dials) {
    constexpr float most = 32;  // degrees
    for (const int side : Sides) {
        float& bend = dials[side + WristBend];
        bend = Maths::Lerp(std::min(bend, most), bend, Maths::Clamp01(dials[side + Resting]));
    }
}

std::vector<PoseValues> WithFlair(const std::vector<PoseValues>& frames, const Flair& flair) {
    std::vector<PoseValues> own;
    for (size_t i = 0; i < frames.size(); ++i) {
        PoseValues& dials = own.emplace_back(frames[i - std::min(i, size_t(flair.late))]);
        dials[HipTilt] *= flair.hips;
        dials[HeadTilt] += flair.tilt;
        dials[HeadTurn] += flair.turn;
        for (const int side : Sides) {
            const float more = flair.arms * (SmoothStep(5, 35, dials[side + HandUp]) * SmoothStep(15, 30, dials[side + HandOut]));
            AddVector(dials, side + HandOut, {-more, more, 0});
        }
    }
    return own;
}

// Two bent knees far apart look like a squat. When her feet are apart, her hips stay so high that one leg is long, and the other knee turns in.
// `weight`: from -1 on the left leg to 1 on the right one.
void StandTall(PoseValues& dials, float weight) {
    constexpr float leg = 78, halfHips = 8;  // centimetres
    float lowest = 0, stands = 1;
    for (const int side : Sides) {
        const float hip = SignOf(side) * dials[HipX];
        const float offset = std::min(std::hypot(dials[side + FootOut] - hip - halfHips, dials[side + FootAhead] - dials[HipZ]), leg * 0.8f);
        lowest = std::min(lowest, std::sqrt(leg * leg - offset * offset) - leg);
        stands *= SmoothStep(20, 10, dials[side + FootUp]);
    }
    const float apart = stands * SmoothStep(15, 24, dials[Left + FootOut] + dials[Right + FootOut]);
    const float rise = apart * std::max(lowest - 1.5f - dials[HipY], 0.0f), share = SmoothStep(0, 8, rise);
    dials[HipY] += rise;
    dials[HipX] += 4 * weight * share;
    dials[HipTilt] += 5 * weight * share;
    for (const int side : Sides) {
        const float free = share * Maths::Clamp01(0.5f - SignOf(side) * weight);
        dials[side + Knee] -= 16 * free;
        dials[side + Heel] += 24 * free * SmoothStep(30, 0, dials[side + Heel]);
    }
}

// While she holds a pose, she breathes heavily and shifts her weight. `share`: how much, from 0 to 1.
void Pant(PoseValues& dials, float seconds, float share) {
    const float breath = std::sin(seconds * 2 * Maths::Pi / 1.9f) * share, weight = std::sin(seconds * 2 * Maths::Pi / 4.3f) * share;
    dials[ChestLean] -= 1.3f * breath;
    dials[HeadNod] += 0.8f * breath;
    dials[HipX] += 0.7f * weight;
    dials[ChestTilt] -= 0.6f * weight;
    dials[HeadTilt] += 1.4f * weight;
    for (int side : Sides) {
        dials[side + Shoulder] += 1.6f * breath;
        dials[side + HandUp] += 0.5f * breath;
    }
}

// She sinks a little on the beat, and her weight goes from side to side. size: see Flair
void KeepTime(PoseValues& dials, float seconds, const Rhythm& rhythm, float size) {
    const float rest = Maths::Clamp01(seconds - rhythm.rests), share = (1 - rest) * size * std::min(rhythm.sinks, 1.0f);
    const float sunk = seconds * rhythm.tempo / 60 / rhythm.sinkingTime;  // how many times
    const float down = 0.5f + 0.5f * std::cos(sunk * 2 * Maths::Pi), pulse = down * down * share * rhythm.sinks, weight = std::sin(sunk * Maths::Pi) * share;
    dials[HipY] -= pulse * (1 - 0.3f * SmoothStep(-8, 0, dials[HipY]));
    dials[HipX] += 2.2f * weight;
    dials[HipTilt] *= 1 + 0.09f * pulse;
    dials[HipTilt] += 3 * weight;
    dials[ChestTilt] += 3.6f * weight;
    dials[HeadTilt] -= 3 * weight;
    dials[HeadNod] += 1.1f * pulse;
    dials[ChestLean] += 0.6f * pulse;
    for (const int side : Sides) {
        dials[side + HandUp] += 0.7f * pulse;
        dials[side + Shoulder] += 1.2f * pulse - SignOf(side) * 5 * weight;
    }
    StandTall(dials, std::sin(sunk * Maths::Pi));
    Pant(dials, seconds, rest);
}

}  // namespace

Manner MannerOfDancer(int dancer) { return {.size = Flairs[dancer].size, .chest = -1}; }

std::vector<PoseValues> Danced(std::vector<PoseValues> frames, int dancer, const Rhythm& rhythm, const std::vector<Shift>& shifts) {
    for (const int side : Sides) SwingArm(frames, side, rhythm.armTime);
    GoOn(frames, rhythm);
    FollowArms(frames);
    frames = WithFlair(frames, Flairs[dancer]);
    for (const Shift& shift : shifts) StepAlong(frames, shift);
    for (size_t i = 0; i < frames.size(); ++i) {
        KeepTime(frames[i], float(i) / FramesPerSecond, rhythm, Flairs[dancer].size);
        KeepWristsLong(frames[i]);
    }
    return frames;
}

}  // namespace tools::figures
