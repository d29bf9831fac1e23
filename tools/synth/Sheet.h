// Reads a cue sheet as text and makes its files. content/sound/README.md tells how to write one.
#pragma once
#include <string>
#include <vector>

#include "engine/audio/CueSheetFile.h"
#include "tools/synth/Mixdown.h"

namespace tools::synth {

class Sheet {
public:
    explicit Sheet(const std::string& path);  // computes all its sounds

    CueSheetFile::Written Write() const { return CueSheetFile::Write(cues_, waves_); }

    // The sounds of all cues, for writing each to a file of its own.
    struct Sound {
        std::string name;
        const CueSheetFile::NewWave* wave;
    };
    std::vector<Sound> Sounds() const;
    const std::vector<std::string>& Files() const { return files_; }  // the files from which the sheet was read

private:
    struct Recipe;
    Recipe ReadRecipe(const TextLine& line) const;
    void AddScore(Recipe& recipe, const Score& score, Mixdown mixdown);
    void AddRecipe(Recipe& recipe);
    int AddWave(const Stereo& sound, bool isLong);
    int64_t Length(const Cue& cue) const;
    void AddSwitches(const Recipe& recipe);

    std::string folder_;
    std::vector<std::string> files_;
    std::vector<std::string> categories_;
    int bus_ = 0;
    std::vector<Cue> cues_;
    std::vector<CueSheetFile::NewWave> waves_;
};

}  // namespace tools::synth
