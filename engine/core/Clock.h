// The program's clock: frame times, stopwatches, dates and the sound devices use it. Any thread may call Now and WallNow.
#pragma once
#include <cstdint>

namespace Clock {

constexpr int64_t Second = 1'000'000'000;

int64_t Now();      // nanoseconds since the program started, always above 0
int64_t WallNow();  // nanoseconds since 1970-01-01 00:00 UTC

// Whether the machine has slept, for a second or longer, since the last call. Always false with the test clock.
bool HasSlept();

// Ends a frame: waits until the next one is due, at this number of frames a second.
void WaitForFrame(int framesPerSecond);

}  // namespace Clock

// Replaces the real clock in tests and test scripts. Each frame moves it on by 1/60 s, however long the frame really takes.
// WaitForFrame returns at once, unless an answer from outside the frame loop is pending (MainQueue::Pending): then it waits for
// that answer, at most until the frame has taken 1/60 s of real time.
namespace TestClock {

constexpr int64_t Frame = 16'666'667;

// 2021-01-01 00:00 UTC
void Use(int64_t wallStart = 1'609'459'200 * Clock::Second);
void Stop();  // back to the real clock
bool IsUsed();
void Advance(int64_t nanoseconds);
void SetWall(int64_t nanoseconds);  // WallNow goes on from this time, as if the user had changed the device's clock

}  // namespace TestClock
