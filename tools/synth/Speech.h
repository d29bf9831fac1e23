// How an idol speaks. Idols speak a language of their own: it has the rhythm and the melody of what is written, and each idol's pitch and
// pace.
#pragma once
#include <string>
#include <string_view>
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

// The syllables of a text as notes. If it begins with a quotation mark, what is between this and the next one is sung.
Notes Babble(std::string_view text, float lilt = 1);
CueSheetFile::NewWave Say(Notes notes, const Speaker& speaker);
CueSheetFile::NewWave SayTogether(const Notes& notes, const std::vector<Speaker>& speakers);  // all on the same tones

}  // namespace tools::synth
