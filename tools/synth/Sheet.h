// Reads a cue sheet as text and computes its sounds. content/sound/README.md tells how to write one.
#pragma once
#include <string>
#include <vector>

#include "engine/audio/CueSheetFile.h"

namespace tools::synth {

struct Sheet {
    explicit Sheet(const std::string& path);

    std::vector<Cue> cues;
    std::vector<CueSheetFile::NewWave> waves;
};

}  // namespace tools::synth
