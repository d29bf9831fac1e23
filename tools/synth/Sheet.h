// A cue sheet as text, turned into its files. content/sound/README.md tells how to write one.
#pragma once
#include <string>
#include <vector>

#include "engine/audio/CueSheetFile.h"
#include "tools/synth/Mixdown.h"

namespace synth {

class Sheet {
public:
    explicit Sheet(const std::string& path);  // plays all that it asks for

    CueSheetFile::Written Write() const { return CueSheetFile::Write(cues_, waves_); }

    // The cues' sounds, for touch sounds and for listening.
    struct Sound {
        std::string name;
        const CueSheetFile::NewWave* wave;
    };
    std::vector<Sound> Sounds() const;
    const std::vector<std::string>& Files() const { return files_; }  // that it was read from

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

}  // namespace synth
