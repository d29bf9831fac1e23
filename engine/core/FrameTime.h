// The times of the running frame, and its scale. Main thread only, except RealTime.
#pragma once

namespace FrameTime {

constexpr float FixedDelta = 1.0f / 60;  // seconds of scaled time in a fixed step
constexpr double LongestFrame = 1.0 / 3;

// Sampled once a frame, in seconds.
int Count();            // frames begun
double Time();          // scaled time
float Delta();          // exactly 0 while the scale is 0
double UnscaledTime();
float UnscaledDelta();
float SmoothDelta();    // scaled, and evened out over the last frames

float Scale();
void SetScale(float scale);  // holds from the next frame on; never below 0

// Real seconds since the program started, read at the call; above 0 from the first call on.
double RealTime();

// Begins a frame. The first frame of a new scene counts for one step, however long loading took.
void Sample(bool newScene);

// How many fixed steps are due in this frame. Asking uses them up.
int TakeFixedSteps();

void Reset();  // as at the program's start

}  // namespace FrameTime
