#include "engine/core/Clock.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <thread>
#include <utility>

#include <time.h>

#include "engine/core/MainQueue.h"

namespace {
using Steady = std::chrono::steady_clock;

const Steady::time_point programStart = Steady::now();

int64_t RealNow() { return std::max<int64_t>(1, std::chrono::nanoseconds(Steady::now() - programStart).count()); }

void SleepUntil(int64_t moment) { std::this_thread::sleep_until(programStart + std::chrono::nanoseconds(moment)); }

std::atomic<bool> testing{false};
std::atomic<int64_t> testNow{0};
std::atomic<int64_t> testWallOffset{0};
int64_t frameEnd = 0;  // when the running frame should end, on the real clock
}  // namespace

namespace Clock {

int64_t Now() { return testing ? testNow.load() : RealNow(); }

int64_t WallNow() {
    if (testing) return testNow + testWallOffset;
    return std::chrono::nanoseconds(std::chrono::system_clock::now().time_since_epoch()).count();
}

bool HasSlept() {
    const auto now = [](clockid_t clock) {
        timespec time{};
        clock_gettime(clock, &time);
        return time.tv_sec * Second + time.tv_nsec;
    };
    const int64_t asleep = now(CLOCK_BOOTTIME) - now(CLOCK_MONOTONIC);  // only the first goes on while the machine sleeps
    static int64_t known = asleep;
    return asleep - std::exchange(known, asleep) >= Second && !testing;
}

void WaitForFrame(int framesPerSecond) {
    if (testing) {
        // The sleeps are short, so that the program continues as soon as nothing is pending.
        while (MainQueue::Pending::Any() && RealNow() < frameEnd) SleepUntil(std::min(frameEnd, RealNow() + Second / 1000));
        frameEnd = RealNow() + TestClock::Frame;
        testNow += TestClock::Frame;
        return;
    }
    const int64_t length = Second / framesPerSecond;
    const int64_t now = RealNow();
    // With vsync, the display decides when a frame ends, and the next frame is timed from there: fixed times would drift against
    // the display and sometimes miss a refresh. After a late frame, the next ones aren't shortened to catch up.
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
