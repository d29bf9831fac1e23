/*
 * Computes the look of the lights from the beat and the power alone. Nothing is kept between
 * calls, so the song may jump to another place.
 */
#include "live/direction/StageLights.h"

#include <cmath>
#include <numbers>

namespace Ovra::Live {

namespace {

constexpr float Sway = 16;           // degrees
constexpr double BeatsPerSway = 16;
constexpr float StickHop = 10;

float Wave(double turns) { return float(std::sin(turns * 2 * std::numbers::pi)); }

}  // namespace

void StageLights::Show(double beat, float power) {
    // 1 on the beat, about 0.22 halfway to the next one.
    const float strike = float(std::exp(-3 * (beat - std::floor(beat))));  // bright on the beat, then fading
    for (size_t i = 0; i < beams.size(); ++i) {
        const float side = i % 2 ? 1 : -1;
        // Neighbours lean to opposite sides, around 8 degrees. At beat 0, the second of four beams
        // stands at 16 + 8 = 24 degrees.
        beams[i]->place.SetLocalEuler({0, 0, side * (Sway * Wave(beat / BeatsPerSway + double(i) / double(beams.size())) + 8)});
        if (Element* element = beams[i]->Get<Element>()) element->color.a = std::min(1.0f, (0.35f + 0.2f * strike) * power);
    }
    for (size_t i = 0; i < glows.size(); ++i) {
        // The glows take turns: with four of them, beat 6.3 strikes the one at index 2.
        const bool isStruck = int64_t(std::floor(beat)) % int64_t(glows.size()) == int64_t(i);
        glows[i]->color.a = std::min(1.0f, (0.25f + (isStruck ? 0.6f * strike : 0)) * power);
    }
    for (size_t i = 0; i < sticks.size(); ++i) {
        // The absolute value turns each wave of two beats into two hops, one per beat.
        const float hop = std::abs(Wave(beat / 2 + double(i) / 4)) * StickHop;
        sticks[i]->place.Rect()->SetAnchoredPosition({Wave(beat / 4 + double(i) / 8) * StickHop, hop});
    }
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::StageLights, FIELDS(beams, glows, sticks))
