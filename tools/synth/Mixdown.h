// Plays, mixes and masters a score.
#pragma once
#include <string>
#include <vector>

#include "tools/synth/Score.h"

namespace tools::synth {

struct Mixdown {
    struct Layer {
        std::vector<std::string> in;  // the layer is heard while the latest switch cue's switchTo is one of these; empty: always
        Stereo sound;
    };
    std::vector<Layer> layers;  // the first one is always heard
    int64_t loopBegin = 0, loopEnd = 0;
};

// `without`: parts to leave out, for songs whose voices are in files of their own.
struct MixOptions {
    float loud = -15;
    std::vector<std::string> without;
    float from = 0, to = 1e9f;  // an excerpt, in seconds
};
Mixdown Play(const Score& score, const MixOptions& options);

}  // namespace tools::synth
