// What turns played moves into dancing. Dance.cpp reads the dances' texts and writes their clips.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "tools/figures/poses/Poser.h"

namespace tools::figures {

constexpr int Dancers = 5;

// ---- Formations.cpp: the concert moves dancers to other places, and their feet step there ----

// Of one dancer. Times are in seconds, `far` is in centimetres.
struct Shift {
    float begin, end;
    Vector2 far;
};
std::array<std::vector<Shift>, Dancers> ReadShifts(const std::string& direction, float tempo);  // direction: the file of the concert's events
// The concert moves her evenly. She goes mostly while her feet move anyway, and a foot on the floor stays in its place.
void StepAlong(std::vector<PoseValues>& frames, const Shift& shift);

// ---- DanceStyle.cpp: arms that swing, a trunk that follows them, and knees that keep time with the music ----

// Between two poses with long arms, an arm is long, too: its hand swings in an arc instead of taking the short way past the shoulder.
// `takes`: seconds that a movement lasts at most; arms that are bent for longer are meant so.
void SwingArms(std::vector<PoseValues>& frames, float takes);

// The side of a raised arm gets longer, and a shoulder goes along with a hand that reaches ahead. No hand passes before her face, and fingers
// arrive after the palm.
void FollowArms(std::vector<PoseValues>& frames);

// No two of the five dance alike, although all dance the same.
struct Flair {
    float size;         // factor for gestures, and for how far she sinks with the beat
    float hips;         // factor for how far they go aside
    float tilt, turn;   // of the head, in degrees
    float arms;         // how much higher she raises them, in centimetres
    int late;           // frames by which she is behind the music
};
const Flair& FlairOf(int dancer);
std::vector<PoseValues> WithFlair(const std::vector<PoseValues>& frames, const Flair& flair);

struct Beat {
    float tempo;  // beats a minute
    float each;   // she sinks once in so many beats
    float sinks;  // centimetres by which her knees give way
    float rests;  // the second from which she holds her last pose, and only breathes
};
// She sinks a little on the beat, and her weight goes from side to side. size: see Flair
void KeepTime(std::vector<PoseValues>& frames, const Beat& beat, float size);

}  // namespace tools::figures
