// What the idols say: every one of them the same lines, each in a voice of her own. content/sound/speech.txt tells which.
#pragma once
#include <string>
#include <vector>

namespace synth {

// Writes a bundle folder for each cue sheet.
void WriteSpeech(const std::string& text, const std::string& idols, const std::string& folder);

}  // namespace synth
