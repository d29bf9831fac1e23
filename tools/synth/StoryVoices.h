// The voices of a story. Idols speak a language of their own: it has the rhythm and the melody of what is written, and each
// idol's pitch and pace. If a line begins with a quotation mark, the text up to the next quotation mark is sung.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "tools/synth/Instruments.h"

namespace tools::synth {

// The syllables of a line as notes. `lilt` is a factor for the range of the speech melody.
Line Babble(std::string_view text, float lilt = 1);

// Each line of the files holds a cue's name, the speaker and the text, separated by tabs. Writes two bundle folders: one for the cue
// sheet `name`, one for the movements of the lips.
void WriteStoryVoices(const std::string& name, const std::string& voices, const std::string& folder, const std::vector<std::string>& files);

}  // namespace tools::synth
