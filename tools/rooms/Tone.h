// Colours to calculate with.
#pragma once
#include <bit>

#include "engine/core/Maths.h"

namespace tools {

using Tone = float __attribute__((ext_vector_type(4)));  // red, green, blue and alpha, 0..1
using Bytes = uint8_t __attribute__((ext_vector_type(4)));
inline Tone ToneOf(Color32 c) { return __builtin_convertvector(std::bit_cast<Bytes>(c), Tone) * (1 / 255.0f); }
inline Tone ToneOf(const Color& c) { return {c.r, c.g, c.b, 1}; }
inline Color32 ToPixel(Tone t) {
    t = __builtin_elementwise_min(__builtin_elementwise_max(t * 255 + 0.5f, Tone(0)), Tone(255));
    return std::bit_cast<Color32>(__builtin_convertvector(t, Bytes));
}
inline Tone Blend(Tone a, Tone b, float share) { return a + (b - a) * share; }
inline float Lightness(Tone tone) { return tone.x * 0.35f + tone.y * 0.5f + tone.z * 0.15f; }
inline Tone Screen(Tone a, Tone b) { return 1 - (1 - a) * (1 - b); }

// Most processors compute eight numbers at once (AVX2). Functions marked FAST are compiled twice, and the program chooses when it starts.
#define FAST __attribute__((target_clones("avx2", "default")))

}  // namespace tools
