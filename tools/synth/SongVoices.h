// The idols' recordings of a score's part "voice", each in a cue sheet of its own.
#pragma once
#include <string>

namespace tools::synth {

// Writes a bundle folder for each sheet. All recordings start together with the song.
void WriteSongVoices(const std::string& score, const std::string& voices, const std::string& folder);

}  // namespace tools::synth
