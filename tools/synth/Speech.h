// The idols' speech, each in her own voice: short calls, which have the same words for all idols, and written lines.
// content/sound/speech.txt lists the sheets and calls, content/sound/voices.txt the voices.
#pragma once
#include <string>
#include <vector>

#include "engine/audio/CueSheetFile.h"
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
CueSheetFile::NewWave Say(Line notes, const Speaker& speaker);

// Writes a bundle folder for each cue sheet. A cue whose name is in the files `texts` speaks the line there; others are calls.
void WriteSpeech(const std::string& text, const std::string& voices, const std::string& idols, const std::string& folder,
                 const std::vector<std::string>& texts);

}  // namespace tools::synth
