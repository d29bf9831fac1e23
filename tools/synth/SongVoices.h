// Voices of songs that the idols sing: a sheet for each of them, with the part that the score calls "voice".
#pragma once
#include <string>

namespace synth {

// Writes a bundle folder for each sheet. All begin with the song, at the same sample.
void WriteSongVoices(const std::string& score, const std::string& voices, const std::string& folder);

}  // namespace synth
