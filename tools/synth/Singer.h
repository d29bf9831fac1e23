// A singing voice: one model of throat and mouth, in many sizes.
#pragma once
#include <functional>
#include <span>

#include "tools/synth/Instruments.h"

namespace tools::synth {

struct Singer {
    float detune = 0, late = 0, breath = 0.05f;
    float vibrato = 0.28f, vibratoHertz = 5.6f;
    float size = 1;     // factor for the mouth's upper resonances; above 1 she sounds younger
    float edge = 1.1f;  // strength of the treble
    uint32_t seed = 1;
};
// Computes up to four singers at once, in hardly more time than one. The sound of each is passed on in pieces; `at` is a piece's
// position in samples.
constexpr size_t MostSingers = 4;
using Sung = std::function<void(size_t who, size_t at, std::span<const float> piece)>;
void Sing(std::span<const Singer> singers, const Notes& notes, const Sung& sung);
size_t SungLength(const Notes& notes);  // in samples; the same for all singers

}  // namespace tools::synth
