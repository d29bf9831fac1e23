// What happens to a part or to the whole mix after it has been played. All work in place.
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

// What is sent in comes back as echoes, or as a room of some length, and is added to what is heard. Both may be the same sound.
void Echo(const Stereo& send, double seconds, float feedback, Stereo& heard, float level = 1);
void Room(const Stereo& send, float seconds, float bright, Stereo& heard, float level = 1);

float Loudness(const Stereo& sound);  // as an ear judges it, in dB; pauses don't count
float Peak(const Stereo& sound);

void Master(Stereo& sound, float gain, float peakDb);  // lifts or lowers all, but no peak above that one
void FadeEnd(Stereo& sound, double seconds);  // the last ones, to nothing
void Trim(Stereo& sound);                     // takes the silence off the end
void Join(Stereo& sound, int64_t begin, int64_t end);  // makes the end flow into the begin of a loop

}  // namespace effects

}  // namespace synth
