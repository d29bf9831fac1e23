// What turns played moves into dancing. Dance.cpp reads the dances' texts and writes their clips.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "tools/figures/motions/Playing.h"

namespace tools::figures {

constexpr int Dancers = 5;
constexpr float MoveBeat = 0.5f;  // seconds; moves are written for 120 beats a minute

// ---- Footwork.cpp: a shape that a move gives her feet lasts for one beat. Then they go on, until the move places them again

struct Stepping {
    PoseValues ready;        // how she stands before a move
    DialValues left, right;  // how she stands after a step onto this foot
    DialValues between;      // halfway to the next step
};
bool PlacesFeet(const Motion& move);
Motion WithSteps(Motion move, const Stepping& stepping);

// ---- Formations.cpp: the concert moves dancers to other places, and their feet step there ----

// Of one dancer, to whom the concert gives another place.
struct Shift {
    float begin, end;  // seconds
    Vector2 by;        // centimetres
};
std::array<std::vector<Shift>, Dancers> ReadShifts(const std::string& direction, float tempo);  // direction: the file of the concert's events
// The concert moves her evenly. She goes mostly while her feet move anyway, and a foot on the floor stays in its place.
void StepAlong(std::vector<PoseValues>& frames, const Shift& shift);

// The beat, as her body feels it.
struct Rhythm {
    float tempo;        // beats a minute
    float sinkingTime;  // beats: she sinks once in this time
    float sinks;        // centimetres by which her knees give way
    float rests;        // the second from which she holds her last pose, and only breathes
    float armTime;      // seconds that a movement of an arm lasts at most; arms that are bent for longer are meant so

    float CountAt(float seconds) const { return seconds * tempo / 60 / sinkingTime; }  // how many times she has sunk
    float RestAt(float seconds) const { return Maths::Clamp01(seconds - rests); }      // 1 while she only breathes
};

// ---- DanceArms.cpp ----

// The mean of the values from so many frames before this one until as many after it.
float MeanAround(const std::vector<float>& values, int frame, int distance);

// Arms swing in arcs, and the body follows them. While she holds a pose, she moves with the music: a raised hand is drawn in between two beats and
// thrown out again on the next one. Hips swing below it. Chest, shoulders and head follow one after another.
void MoveArms(std::vector<PoseValues>& frames, const Rhythm& rhythm);

// ---- DanceStyle.cpp ----

// A dancer's gestures in her own manner, with arms and knees that keep time with the music, and with steps to other places.
std::vector<PoseValues> Danced(std::vector<PoseValues> frames, int dancer, const Rhythm& rhythm, const std::vector<Shift>& shifts);
Manner MannerOfDancer(int dancer);  // no two of the five dance alike, although all dance the same

}  // namespace tools::figures
