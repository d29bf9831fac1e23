// Lets dancers keep time with the music, each in her own manner: see Dance.h.
#include "tools/figures/motions/Dance.h"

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
constexpr Flair Flairs[Dancers] = {
    {1.04f, 1.1f, 0, 0, 0, 0}, {0.95f, 0.8f, 7, -5, -7, 1}, {1.03f, 1.25f, -6, 4, 5, 0}, {0.92f, 1, -8, 6, 8, 2}, {1.06f, 1.15f, 6, -7, -5, 1}};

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

// How high her hips can be: then the leg whose foot is farther out is straight. In centimetres, 0 if she stands upright
float HighestHips(const PoseValues& dials) {
    constexpr float leg = 78, halfHips = 8;  // centimetres
    float highest = 0;
    for (const int side : Sides) {
        const float out = dials[side + FootOut] - SignOf(side) * dials[HipX] - halfHips, ahead = dials[side + FootAhead] - dials[HipZ];
        const float away = std::min(std::hypot(out, ahead), leg * 0.8f);
        highest = std::min(highest, std::sqrt(leg * leg - away * away) - leg);
    }
    return highest;
}

// How far apart her feet stand, from 0 to 1.
float FeetApart(const PoseValues& dials) {
    const float stands = SmoothStep(20, 10, dials[Left + FootUp]) * SmoothStep(20, 10, dials[Right + FootUp]);
    return stands * SmoothStep(15, 24, dials[Left + FootOut] + dials[Right + FootOut]);
}

// Two bent knees far apart look like a squat. When her feet are apart, her hips stay so high that one leg is long, and the other knee turns in.
// `weight`: from -1 on the left leg to 1 on the right one.
void StandTall(PoseValues& dials, float weight, float apart) {
    const float rise = apart * std::max(HighestHips(dials) - 1.5f - dials[HipY], 0.0f), share = SmoothStep(0, 8, rise);
    dials[HipY] += rise;
    dials[HipX] += 4 * weight * share;
    dials[HipTilt] += 5 * weight * share;
    for (const int side : Sides) {
        const float free = share * Maths::Clamp01(0.5f - SignOf(side) * weight);
        dials[side + Knee] -= 16 * free;
        dials[side + Heel] += 24 * free * SmoothStep(30, 0, dials[side + Heel]);
    }
}

// Unless she jumps or kneels, one foot is on the floor: it lands before the other one leaves. In a jump, it rises with her hips.
void LandOneFoot(PoseValues& dials) {
    const float stands = SmoothStep(-26, -18, dials[HipY]), jumped = 1.5f * std::max(dials[HipY], 0.0f);
    const float lower = std::min(dials[Left + FootUp], dials[Right + FootUp]) - jumped - 1;  // on her toes, it may be a centimetre up
    for (const int side : Sides) dials[side + FootUp] -= std::max(lower, 0.0f) * stands;
}

// While she holds the last pose, she breathes heavily and shifts her weight. `share`: how much, from 0 to 1.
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

// Her knees give way by `depth` centimetres.
void Sink(PoseValues& dials, float depth) {
    dials[HipY] -= depth * (1 - 0.3f * SmoothStep(-8, 0, dials[HipY]));
    dials[HipTilt] *= 1 + 0.09f * depth;
    dials[HeadNod] += 1.1f * depth;
    dials[ChestLean] += 0.6f * depth;
    for (const int side : Sides) {
        dials[side + HandUp] += 0.7f * depth;
        dials[side + Shoulder] += 1.2f * depth;
    }
}

// Her weight goes onto the left leg (-1) or the right one (1).
void ShiftWeight(PoseValues& dials, float weight) {
    dials[HipX] += 2.2f * weight;
    dials[HipTilt] += 3 * weight;
    dials[ChestTilt] += 3.6f * weight;
    dials[HeadTilt] -= 3 * weight;
    for (const int side : Sides) dials[side + Shoulder] -= SignOf(side) * 5 * weight;
}

// She sinks a little on each beat, and her weight goes from side to side. size: see Flair; apart: see FeetApart
void KeepTime(PoseValues& dials, float seconds, const Rhythm& rhythm, float size, float apart) {
    const float count = rhythm.CountAt(seconds), rest = rhythm.RestAt(seconds), share = (1 - rest) * size * std::min(rhythm.sinks, 1.0f);
    const float down = 0.5f + 0.5f * std::cos(count * 2 * Maths::Pi), weight = std::sin(count * Maths::Pi);
    Sink(dials, down * down * share * rhythm.sinks);
    ShiftWeight(dials, weight * share);
    StandTall(dials, weight, apart);
    Pant(dials, seconds, rest);
}

}  // namespace

Manner MannerOfDancer(int dancer) { return {.size = Flairs[dancer].size, .chest = -1}; }

std::vector<PoseValues> Danced(std::vector<PoseValues> frames, int dancer, const Rhythm& rhythm, const std::vector<Shift>& shifts) {
    MoveArms(frames, rhythm);
    frames = WithFlair(frames, Flairs[dancer]);
    for (const Shift& shift : shifts) StepAlong(frames, shift);
    std::vector<float> apart;
    for (const PoseValues& dials : frames) apart.push_back(FeetApart(dials));
    for (size_t i = 0; i < frames.size(); ++i) {
        KeepTime(frames[i], float(i) / FramesPerSecond, rhythm, Flairs[dancer].size, MeanAround(apart, int(i), 4));
        KeepWristsLong(frames[i]);
        LandOneFoot(frames[i]);
    }
    return frames;
}

}  // namespace tools::figures
