// The one source of time: frame times, stopwatches, the calendar and the silent sound device all read it.
// Any thread may ask.
#pragma once
#include <cstdint>

namespace Clock {

constexpr int64_t Second = 1'000'000'000;

int64_t Now();      // nanoseconds since the program started, always above 0
int64_t WallNow();  // nanoseconds since 1970-01-01 00:00 UTC

// Ends a frame: returns when the next one is due at so many frames a second.
void WaitForFrame(int framesPerSecond);

}  // namespace Clock

// Stands in for the real clock in tests and trials. Time moves only between frames, by exactly 1/60 s, and
// nothing sleeps; but while something outside the frame loop is still to answer (MainQueue::Pending), a frame
// lasts as long as it says.
namespace TestClock {

constexpr int64_t Frame = 16'666'667;

void Use(int64_t wallStart = 1'609'459'200 * Clock::Second);  // 2021-01-01 00:00 UTC
void Stop();                                                  // back to the real clock
bool IsUsed();
void Advance(int64_t nanoseconds);
void SetWall(int64_t nanoseconds);  // sets the device's calendar, as its user may

}  // namespace TestClock
