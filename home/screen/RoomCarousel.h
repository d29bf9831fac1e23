// Places on a ring on which things stand: 0 in front, 0.5 at the back, and round to 1.
#pragma once
#include <cmath>

#include "engine/core/Maths.h"

namespace Ovra::Lumeth::Home::Ring {

constexpr float Normalized(float place) {
    while (place < 0) place += 1;
    return place - float(int(place));
}

// How far it is from the front, to which side.
constexpr float FromFront(float place) { return place < 1 - place ? place : place - 1; }

// The shorter way; things almost opposite all go the same way round.
inline float Way(float from, float to) {
    float way = to - from;
    if (way > 0.5f) way -= 1;
    if (way < -0.5f) way += 1;
    return std::abs(std::abs(way) - 0.5f) < 0.01f ? -std::abs(way) : way;
}

// Where it is drawn, and how large.
inline Vector2 OnScreen(float place) {
    const float angle = 2 * Maths::Pi * place;
    return {238 * std::sin(angle), -95 * std::cos(angle) + 60};
}
inline float Scale(float place) { return Maths::Lerp(1, 0.5f, (1 - std::cos(2 * Maths::Pi * place)) / 2); }

}  // namespace Ovra::Lumeth::Home::Ring
