// Instruments for scores and cue sheets: they turn notes into sound.
#pragma once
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
using Line = std::vector<Note>;

// Makes the sound of one note, which begins at once: the note's `at` is ignored.
using Tone = Stereo (*)(const Note&, int take);  // each take of a noisy sound differs a little
// Plays a whole part, for instruments that connect their notes.
using Part = Stereo (*)(const Line&);

struct Instrument {
    Tone tone = nullptr;
    Part part = nullptr;
};
const Instrument* FindInstrument(std::string_view name);

// `player`: a number that varies noisy sounds, so that two players of the same notes differ a little.
Stereo Perform(const Instrument& instrument, const Line& notes, int player = 0);

namespace tones {
// Keys.cpp
Stereo Piano(const Note&, int);
Stereo ElectricPiano(const Note&, int);
Stereo Bell(const Note&, int);
Stereo MusicBox(const Note&, int);
Stereo Marimba(const Note&, int);
Stereo Organ(const Note&, int);
// Sustained.cpp
Stereo Pad(const Note&, int);
Stereo Strings(const Note&, int);
Stereo Brass(const Note&, int);
Stereo Choir(const Note&, int);
Stereo Flute(const Note&, int);
Stereo Lead(const Line&);
// Plucked.cpp
Stereo Guitar(const Note&, int);
Stereo SteelGuitar(const Note&, int);
Stereo DriveGuitar(const Note&, int);
Stereo Harp(const Note&, int);
Stereo Bass(const Note&, int);
Stereo SynthBass(const Note&, int);
Stereo Pluck(const Note&, int);
// Drums.cpp
using DrumHit = Stereo (*)(float velocity, int take);
DrumHit FindDrum(const std::string& name);
Stereo Drum(const Note&, int);
// Singer.cpp
Stereo Voice(const Line&);
Stereo Chorus(const Line&);
// Noises.cpp
Stereo Swish(const Note&, int);
Stereo Riser(const Note&, int);
Stereo Spark(const Note&, int);
Stereo Blip(const Note&, int);
Stereo Buzz(const Note&, int);
Stereo Crowd(const Note&, int);
Stereo Shout(const Note&, int);
Stereo Applause(const Note&, int);
Stereo Wind(const Note&, int);
Stereo Birds(const Note&, int);
}  // namespace tones

}  // namespace tools::synth
