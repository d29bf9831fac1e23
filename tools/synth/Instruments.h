// Instruments for scores and cue sheets: they turn notes into sound. To add one, write its function in one of the files named below, a line in
// the table at that file's end, and its name in content/sound/README.md.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "tools/synth/Dsp.h"

namespace tools::synth {

struct Note {
    double at = 0, length = 0.25;  // seconds
    float pitch = 60;              // MIDI
    float velocity = 0.8f;         // 0 to 1
    std::string word;              // what is sung, or which drum is hit
    float glide = 0;               // semitones by which the pitch moves during the note; only some instruments do this
};
using Notes = std::vector<Note>;

struct Instrument {
    std::string_view name;
    Stereo (*tone)(const Note&, int take);   // plays one note at once: its `at` is ignored. Each take of a noisy sound differs a little
    Stereo (*part)(const Notes&) = nullptr;  // plays all notes, if the instrument connects them; then `tone` is null
};
// Each in the .cpp file of that name, Singers in Singer.cpp.
extern const std::span<const Instrument> Keys, Sustained, Plucked, Drums, Singers, Noises;
const Instrument* FindInstrument(std::string_view name);  // null if there is none
bool IsDrum(std::string_view name);

// `variant`: a number that varies noisy sounds, so that two parts with the same notes differ a little.
Stereo Perform(const Instrument& instrument, const Notes& notes, int variant = 0);

}  // namespace tools::synth
