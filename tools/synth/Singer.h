// Somebody who sings: the same throat and mouth for all, in many sizes.
#pragma once
#include <vector>

#include "tools/synth/Instruments.h"

namespace synth {

struct Singer {
    float detune = 0, late = 0, breath = 0.05f;
    float vibrato = 0.28f, vibratoHertz = 5.6f;
    float size = 1;    // of the mouth; smaller ones sound younger
    float edge = 1.1f; // how much of it shines
    uint32_t seed = 1;
};
std::vector<float> Sing(const Singer& singer, const Line& notes);

}  // namespace synth
