// Positions on a ring: 0 is in front, 0.5 at the back, 1 in front again.
#pragma once
#include <cmath>

#include "engine/core/Maths.h"

namespace Ovra::Lumeth::Home::Ring {

constexpr float Normalized(float place) {
    while (place < 0) place += 1;
    return place - float(int(place));
}

// The signed distance from the front.
constexpr float FromFront(float place) { return place < 1 - place ? place : place - 1; }

// The shorter way, signed. For about half a turn it is always negative, so that all objects turn in the same direction.
inline float Way(float from, float to) {
    float way = to - from;
    if (way > 0.5f) way -= 1;
    if (way < -0.5f) way += 1;
    return std::abs(std::abs(way) - 0.5f) < 0.01f ? -std::abs(way) : way;
}

// Where the screen shows an object that is at this place of the ring, and at which scale.
inline Vector2 OnScreen(float place) {
    const float angle = 2 * Maths::Pi * place;
    return {238 * std::sin(angle), -95 * std::cos(angle) + 60};
}
inline float Scale(float place) { return Maths::Lerp(1, 0.5f, (1 - std::cos(2 * Maths::Pi * place)) / 2); }

}  // namespace Ovra::Lumeth::Home::Ring
