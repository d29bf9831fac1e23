// Effects for a part or the whole mix. All change the sound in place.
#pragma once
#include "tools/synth/Dsp.h"

namespace synth {

namespace effects {

void Cut(Stereo& sound, float lowHertz, float highHertz);  // takes away what lies outside; 0: no limit there
void Shelf(Stereo& sound, float hertz, float db);          // lifts or lowers all above
void Drive(Stereo& sound, float amount);                   // an overdriven amplifier and its box
void Swirl(Stereo& sound, float amount);                   // a chorus
void Tremolo(Stereo& sound, float amount, float hertz);    // from side to side
void Level(Stereo& sound, float amount);                   // evens out loud and soft

// Adds `send` to the sound as echoes, or as the reverberation of a room. Both may be the same sound.
void Echo(const Stereo& send, double seconds, float feedback, Stereo& heard, float level = 1);
void Room(const Stereo& send, float seconds, float bright, Stereo& heard, float level = 1);

float Loudness(const Stereo& sound);  // perceived loudness in dB, without the pauses
float Peak(const Stereo& sound);

void Master(Stereo& sound, float gain, float peakDb);  // lifts or lowers all, but no peak above that one
void FadeEnd(Stereo& sound, double seconds);  // fades out the end
void Trim(Stereo& sound);                     // removes silence at the end
void Join(Stereo& sound, int64_t begin, int64_t end);  // blends the end into the beginning of a loop

}  // namespace effects

}  // namespace synth
