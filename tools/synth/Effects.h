// Effects for a part or the whole mix, and measurements of a sound. Most effects change the sound in place.
#pragma once
#include "tools/synth/Dsp.h"

namespace tools::synth::effects {

void Cut(Stereo& sound, float lowHertz, float highHertz);  // removes frequencies below lowHertz and above highHertz; 0: no limit there
void Shelf(Stereo& sound, float hertz, float db);          // makes frequencies above `hertz` louder or softer
void Distort(Stereo& sound, float amount);                 // like an overdriven amplifier
void Chorus(Stereo& sound, float amount);
void Tremolo(Stereo& sound, float amount, float hertz);  // moves the sound from side to side
void Compress(Stereo& sound, float amount);              // makes loud parts softer
void Limit(Stereo& sound, float gain, float peakDb);     // changes the volume, and limits the peaks
void FadeEnd(Stereo& sound, double seconds);
void Trim(Stereo& sound);                                   // removes silence at the end
void Crossfade(Stereo& sound, int64_t begin, int64_t end);  // blends a loop's end into what precedes its beginning, so the jump back isn't heard

// Adds echoes of `send`, or its reverberation in a room, to `heard`. `send` and `heard` may be the same sound.
void Echo(const Stereo& send, double seconds, float feedback, Stereo& heard, float level = 1);
void Reverberate(const Stereo& send, float seconds, float bright, Stereo& heard, float level = 1);

float Loudness(const Stereo& sound);  // perceived loudness in dB, without the pauses
float Peak(const Stereo& sound);

}  // namespace tools::synth::effects
