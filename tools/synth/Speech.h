// What the idols say: calls that all of them know, and written lines, each in a voice of her own. content/sound/speech.txt tells which.
#pragma once
#include <string>
#include <vector>

#include "engine/audio/CueSheetFile.h"
#include "tools/synth/Score.h"

namespace synth {

struct Speaker {
    std::string code;
    std::vector<std::string> cards;
    float pitch = 0;  // semitones above the usual
    float pace = 1;
};
std::vector<Speaker> ReadSpeakers(const std::string& idols);
Speaker Navigator();  // who shows the player around, and is none of them
CueSheetFile::NewWave Say(Line notes, const Speaker& speaker);

// Writes a bundle folder for each cue sheet. The written lines are a file of texts by cue.
void WriteSpeech(const std::string& text, const std::string& idols, const std::string& written, const std::string& folder);

}  // namespace synth
