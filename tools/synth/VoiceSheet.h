// Writes cue sheets of voices, each as a bundle.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/audio/CueSheetFile.h"
#include "tools/shared/WriteFile.h"

namespace tools::synth {

// The name appears in both the bundle's folder and the file: "x" goes to
// x.cue.engine3d/x.cue.bytes.
inline void WriteCues(const std::string& bundles, const std::string& name, const std::vector<Cue>& cues, std::span<const CueSheetFile::NewWave> waves) {
    WriteFile(bundles + "/" + name + ".cue.engine3d/" + name + ".cue.bytes", AsText(CueSheetFile::Write(cues, waves).sheet));
}

// Cues with the same line share its sound.
class VoiceSheet {
public:
    void Add(const std::string& cue, const std::string& line, const CueSheetFile::NewWave& wave) {
        // The number of waves so far is the index the new one will get. For a known line the map
        // keeps its old index, and the wave passed in is ignored: lines A, B, A store two waves,
        // and the third cue plays wave 0.
        const auto [place, isNew] = places_.try_emplace(line, int(waves_.size()));
        if (isNew) waves_.push_back(wave);
        cues_.push_back({.id = int(cues_.size()), .name = cue, .categories = {"voice_option"}, .bus = 2, .tracks = {{.wave = place->second}}});
    }
    void Write(const std::string& bundles, const std::string& name) const { WriteCues(bundles, name, cues_, waves_); }

private:
    std::vector<Cue> cues_;
    std::vector<CueSheetFile::NewWave> waves_;
    // From a line to its index in waves_.
    std::map<std::string, int> places_;
};

}  // namespace tools::synth
