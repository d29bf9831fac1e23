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

// Makes the sound of one note, which begins at once: the note's `at` is ignored.
using Tone = Stereo (*)(const Note&, int take);  // each take of a noisy sound differs a little
// Plays a whole part, for instruments that connect their notes.
using Part = Stereo (*)(const Notes&);

struct Instrument {
    std::string_view name;
    Tone tone;
    Part part = nullptr;  // if set, it plays all notes, and `tone` is null
};
extern const std::span<const Instrument> Keys, Sustained, Plucked, Drums, Singers, Noises;  // each in the .cpp file of that name, Singers in Singer.cpp
const Instrument* FindInstrument(std::string_view name);  // null if there is none
bool IsDrum(std::string_view name);

// `player`: a number that varies noisy sounds, so that two players of the same notes differ a little.
Stereo Perform(const Instrument& instrument, const Notes& notes, int player = 0);

}  // namespace tools::synth
