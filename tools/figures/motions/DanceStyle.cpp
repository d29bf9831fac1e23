#include "tools/figures/motions/Dance.h"

#include <numeric>
#include <span>

#include "tools/figures/motions/Playing.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

void SwingArms(std::vector<PoseValues>& frames, float takes) {
    const int reach = int(takes * FramesPerSecond / 2);
    const int last = int(frames.size()) - 1;
    const auto around = [&](const std::vector<float>& values, int i, int far) {
        const int from = std::max(i - far, 0);
        return std::span(values).subspan(size_t(from), size_t(std::min(i + far, last) - from + 1));
    };
    for (const int side : Sides) {
        const auto handAt = [&](int i) {
            const PoseValues& dials = frames[size_t(std::clamp(i, 0, last))];
            return Vector3(dials[side + HandOut], dials[side + HandUp], dials[side + HandAhead]);
        };
        const Vector3 shoulder(14, 0, -2);
        std::vector<float> lengths, longest, more;
        for (int i = 0; i <= last; ++i) lengths.push_back(Maths::Distance(handAt(i), shoulder));
        for (int i = 0; i <= last; ++i) longest.push_back(std::ranges::max(around(lengths, i, reach)));
        for (int i = 0; i <= last; ++i) {
            const Vector3 hand = handAt(i);
            const float speed = Maths::Distance(handAt(i + 2), handAt(i - 2)) / 4 * FramesPerSecond;  // centimetres a second
            const float share = SmoothStep(25, 90, speed) * SmoothStep(600, 250, speed) * SmoothStep(4, 16, hand.x)
                              * SmoothStep(10, 30, lengths[size_t(i)]);
            more.push_back((std::ranges::min(around(longest, i, reach)) - lengths[size_t(i)]) * share);
        }
        for (int i = 0; i <= last; ++i) {
            const auto near = around(more, i, 2);
            const Vector3 away = (handAt(i) - shoulder) * (std::accumulate(near.begin(), near.end(), 0.0f) / float(near.size()) / std::max(lengths[size_t(i)], 6.0f));
            PoseValues& dials = frames[size_t(i)];
            dials[side + HandOut] += away.x, dials[side + HandUp] += away.y, dials[side + HandAhead] += away.z;
        }
    }
}

void FollowArms(std::vector<PoseValues>& frames) {
    const std::vector<PoseValues> original = frames;
    const auto at = [&](size_t i, int later, int dial) { return original[size_t(std::clamp(int(i) + later, 0, int(original.size()) - 1))][size_t(dial)]; };
    for (size_t i = 0; i < frames.size(); ++i) {
        PoseValues& dials = frames[i];
        // Before she moves, she draws back a little.
        const auto drawBack = [&](int dial) { dials[size_t(dial)] -= 0.16f * (at(i, 4, dial) - at(i, 0, dial)); };
        for (int dial = ChestTurn; dial < TravelX; ++dial) drawBack(dial);
        for (const int side : Sides) {
            for (const int axis : {int(HandOut), int(HandUp), int(HandAhead)}) drawBack(side + axis);
            const float way = side == Right ? 1.0f : -1.0f;
            std::array<float, 3> hand{}, speed{};  // speed in centimetres a second
            for (int axis = 0; axis < 3; ++axis) {
                for (int later = -1; later <= 5; ++later) hand[size_t(axis)] += at(i, later, side + HandOut + axis) / 7;
                speed[size_t(axis)] = (at(i, 3, side + HandOut + axis) - at(i, -3, side + HandOut + axis)) / 6 * FramesPerSecond;
            }
            dials[ChestTilt] -= way * 0.075f * (std::clamp(hand[1], -30.0f, 45.0f) + 30);
            dials[ChestTurn] -= way * 0.3f * (std::clamp(hand[2], -10.0f, 35.0f) - 12);
            dials[ChestLean] -= 0.04f * std::max(hand[1], 0.0f);
            const auto keepAside = [&](float share, float out) { dials[side + HandOut] += share * std::max(out - dials[side + HandOut], 0.0f); };
            keepAside(Smooth(1.3f - std::abs(hand[1] - 16) / 15) * SmoothStep(3, 12, hand[2]), 17);
            const float fast = std::hypot(speed[0], speed[1]);
            keepAside(Smooth(1.6f - std::abs(hand[1] - 14) / 17) * SmoothStep(-4, 6, hand[2]) * SmoothStep(40, 110, fast), 26);
            if (dials[side + Aim] <= 0) continue;
            for (int axis = 0; axis < 3; ++axis) dials[side + FingersOut + axis] -= speed[size_t(axis)] / 420;
        }
    }
}

const Flair& FlairOf(int dancer) {
    static constexpr Flair flairs[] = {{1.04f, 1.1f, 0, 0, 0, 0}, {0.95f, 0.8f, 7, -5, -7, 1}, {1.03f, 1.25f, -6, 4, 5, 0}, {0.92f, 1, -8, 6, 8, 2}, {1.06f, 1.15f, 6, -7, -5, 1}};
    return flairs[dancer];
}

std::vector<PoseValues> WithFlair(const std::vector<PoseValues>& frames, const Flair& flair) {
    std::vector<PoseValues> own = frames;
    for (size_t i = 0; i < own.size(); ++i) {
        PoseValues& dials = own[i] = frames[i - std::min(i, size_t(flair.late))];
        dials[HipTilt] *= flair.hips;
        dials[HeadTilt] += flair.tilt;
        dials[HeadTurn] += flair.turn;
        for (const int side : Sides) {
            const float raised = SmoothStep(5, 35, dials[side + HandUp]) * SmoothStep(15, 30, dials[side + HandOut]);
            dials[side + HandUp] += flair.arms * raised;
            dials[side + HandOut] -= flair.arms * raised;
        }
    }
    return own;
}

namespace {

// Two bent knees far apart look like a squat. When her feet are apart, her hips stay so high that one leg is long, and the other knee turns in.
// `weight`: from -1 on the left leg to 1 on the right one.
void StandTall(PoseValues& dials, float weight) {
    constexpr float leg = 78, hipAside = 8;  // centimetres
    float lowest = 0, stands = 1;
    for (const int side : Sides) {
        const float hip = side == Right ? dials[HipX] : -dials[HipX];
        const float far = std::min(std::hypot(dials[side + FootOut] - hip - hipAside, dials[side + FootAhead] - dials[HipZ]), leg * 0.8f);
        lowest = std::min(lowest, std::sqrt(leg * leg - far * far) - leg);
        stands *= SmoothStep(20, 10, dials[side + FootUp]);
    }
    const float apart = stands * SmoothStep(15, 24, dials[Left + FootOut] + dials[Right + FootOut]);
    const float rise = apart * std::max(lowest - 1.5f - dials[HipY], 0.0f), share = SmoothStep(0, 8, rise);
    dials[HipY] += rise;
    dials[HipX] += 4 * weight * share;
    dials[HipTilt] += 5 * weight * share;
    for (const int side : Sides) {
        const float free = share * Maths::Clamp01(0.5f + (side == Left ? weight : -weight));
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

}  // namespace

void KeepTime(std::vector<PoseValues>& frames, const Beat& beat, float size) {
    for (size_t i = 0; i < frames.size(); ++i) {
        PoseValues& dials = frames[i];
        const float seconds = float(i) / FramesPerSecond, rest = Maths::Clamp01(seconds - beat.rests);
        const float beats = seconds * beat.tempo / 60 / beat.each, shares = (1 - rest) * size * std::min(beat.sinks, 1.0f);
        const float down = 0.5f + 0.5f * std::cos(beats * 2 * Maths::Pi), pulse = down * down * shares * beat.sinks, weight = std::sin(beats * Maths::Pi) * shares;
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
            dials[side + Shoulder] += 1.2f * pulse + (side == Right ? -5.0f : 5.0f) * weight;
        }
        StandTall(dials, std::sin(beats * Maths::Pi));
        Pant(dials, seconds, rest);
    }
}

}  // namespace tools::figures
