// The times of the running frame, and the time scale. Main thread only, except RealTime.
#pragma once

namespace FrameTime {

constexpr float FixedDelta = 1.0f / 60;  // length of a fixed step, in seconds of scaled time
constexpr double LongestFrame = 1.0 / 3;

// Measured once a frame. Times are in seconds.
int Count();    // the number of the running frame
double Time();  // scaled time
float Delta();  // the length of the frame, scaled
double UnscaledTime();
float UnscaledDelta();
float SmoothDelta();  // a moving average of the frames' lengths, scaled

float Scale();
void SetScale(float scale);  // Time and Delta use it from the next Sample on; a scale below 0 counts as 0

// Unscaled seconds since the program started, measured at the call, not once a frame; always above 0.
double RealTime();

// Reads the clock for a new frame. With `newScene`, the frame counts as 1/60 s, however long loading took.
void Sample(bool newScene);

// Returns how many fixed steps are due in this frame, and counts them as done.
int TakeFixedSteps();

void Reset();  // restores the state at the program's start

}  // namespace FrameTime
