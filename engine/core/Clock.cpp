#include "engine/core/Clock.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <thread>

#include "engine/core/MainQueue.h"

namespace {
using Steady = std::chrono::steady_clock;

const Steady::time_point programStart = Steady::now();

int64_t RealNow() {
    return std::max<int64_t>(1, std::chrono::nanoseconds(Steady::now() - programStart).count());
}

void SleepUntil(int64_t moment) { std::this_thread::sleep_until(programStart + std::chrono::nanoseconds(moment)); }

std::atomic<bool> testing{false};
std::atomic<int64_t> testNow{0};
std::atomic<int64_t> testWallOffset{0};
int64_t frameEnd = 0;  // when the frame that runs now is over, on the real clock
}  // namespace

namespace Clock {

int64_t Now() { return testing ? testNow.load() : RealNow(); }

int64_t WallNow() {
    if (testing) return testNow + testWallOffset;
    return std::chrono::nanoseconds(std::chrono::system_clock::now().time_since_epoch()).count();
}

void WaitForFrame(int framesPerSecond) {
    if (testing) {
        // Short sleeps, so that the program continues as soon as the answer has come.
        while (MainQueue::Pending::Any() && RealNow() < frameEnd)
            SleepUntil(std::min(frameEnd, RealNow() + Second / 1000));
        frameEnd = RealNow() + TestClock::Frame;
        testNow += TestClock::Frame;
        return;
    }
    const int64_t length = Second / framesPerSecond;
    const int64_t now = RealNow();
    // If the display has delayed the frame to its next refresh (vsync), the display sets the pace: the clock's own would drift
    // against it and miss a refresh now and then. A late frame isn't followed by shorter ones.
    constexpr int64_t near = Second / 1000;
    if (now < frameEnd - near) {
        SleepUntil(frameEnd);
        frameEnd += length;
    } else {
        frameEnd = now + length;
    }
}

}  // namespace Clock

namespace TestClock {

void Use(int64_t wallStart) {
    testNow = Frame;
    testWallOffset = wallStart - Frame;
    frameEnd = 0;
    testing = true;
}

void Stop() {
    testing = false;
    frameEnd = 0;
}

bool IsUsed() { return testing; }

void Advance(int64_t nanoseconds) { testNow += nanoseconds; }

void SetWall(int64_t nanoseconds) { testWallOffset = nanoseconds - testNow; }

}  // namespace TestClock
