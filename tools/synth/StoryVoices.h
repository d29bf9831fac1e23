// The voices of a story. Idols speak a language of their own: it has the rhythm and the melody of what is written, and each
// idol's pitch and pace. A line that begins with a quotation mark is sung up to the next one.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "tools/synth/Instruments.h"

namespace synth {

// The syllables of a line, from time 0 on. What is spoken moves up and down by the lilt.
Line Babble(std::string_view text, float lilt = 1);

// Files of lines: cue, speaker, text, with tabs between. Writes the bundle folders of the cue sheet of that name and of the lips'
// movements.
void WriteStoryVoices(const std::string& name, const std::string& voices, const std::string& folder, const std::vector<std::string>& files);

}  // namespace synth
