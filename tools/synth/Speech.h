// How an idol speaks. Idols speak a language of their own: it has the rhythm and the melody of what is written, and each idol's pitch and
// pace.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/CueSheetFile.h"
#include "tools/shared/WriteFile.h"
#include "tools/synth/Singer.h"

namespace tools::synth {

struct Speaker {
    std::string code;
    float pitch = 0;           // semitones above the usual pitch
    float syllableLength = 1;  // factor: above 1 she speaks more slowly
    float lilt = 1;            // factor for the range of her speech melody
    Singer throat{};
};
std::vector<Speaker> ReadVoices(const std::string& voices);

constexpr std::string_view SungMark = "♪";  // text between two of these is sung
// The syllables of a text as notes.
Notes Babble(std::string_view text, float lilt = 1);
CueSheetFile::NewWave Say(Notes notes, const Speaker& speaker);
CueSheetFile::NewWave SayTogether(const Notes& notes, const std::vector<Speaker>& speakers);  // all on the same tones

// Writes a cue sheet as a bundle.
inline void WriteCues(const std::string& bundles, const std::string& name, const std::vector<Cue>& cues,
                      std::span<const CueSheetFile::NewWave> waves) {
    WriteFile(bundles + "/" + name + ".cue.engine3d/" + name + ".cue.bytes", AsText(CueSheetFile::Write(cues, waves).sheet));
}

// A cue sheet of voices. Cues with the same line share its sound.
class VoiceSheet {
public:
    void Add(const std::string& cue, const std::string& line, const CueSheetFile::NewWave& wave) {
        const auto [place, isNew] = places_.try_emplace(line, int(waves_.size()));
        if (isNew) waves_.push_back(wave);
        cues_.push_back({.id = int(cues_.size()), .name = cue, .categories = {"voice_option"}, .bus = 2, .tracks = {{.wave = place->second}}});
    }
    void Write(const std::string& bundles, const std::string& name) const { WriteCues(bundles, name, cues_, waves_); }

private:
    std::vector<Cue> cues_;
    std::vector<CueSheetFile::NewWave> waves_;
    std::map<std::string, int> places_;
};

}  // namespace tools::synth
