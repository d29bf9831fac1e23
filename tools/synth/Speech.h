// The idols' speech: calls that all of them use, and written lines, each in the idol's own voice. content/sound/speech.txt tells
// which, and content/sound/voices.txt how each of them sounds.
#pragma once
#include <string>
#include <vector>

#include "engine/audio/CueSheetFile.h"
#include "tools/synth/Singer.h"

namespace synth {

struct Speaker {
    std::string code;
    float pitch = 0;  // semitones above the usual
    float syllableLength = 1;
    float lilt = 1;   // range of her speech melody
    Singer throat{};
};
std::vector<Speaker> ReadVoices(const std::string& voices);
CueSheetFile::NewWave Say(Line notes, const Speaker& speaker);

// Writes a bundle folder for each cue sheet. A cue whose name is in the files of lines gets that text; others are calls.
void WriteSpeech(const std::string& text, const std::string& voices, const std::string& idols, const std::string& folder,
                 const std::vector<std::string>& texts);

}  // namespace synth
