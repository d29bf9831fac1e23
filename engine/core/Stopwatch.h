// Measures time in nanoseconds. Any thread may have one.
#pragma once
#include "engine/core/Clock.h"

// Adds up time over several runs: Stop moves the current run into a total, and the elapsed time is
// this total plus a run still going. Runs from 5 to 8 and from 10 until now, at 12, give 3 + 2 =
// 5.
class Stopwatch {
public:
    static constexpr int64_t Frequency = Clock::Second;  // ticks per second

    static int64_t Timestamp() { return Clock::Now(); }

    void Start() {
        if (!started_) started_ = Clock::Now();
    }
    void Stop() {
        if (started_) passed_ += Clock::Now() - started_;
        started_ = 0;
    }
    void Reset() { passed_ = started_ = 0; }
    void Restart() {
        passed_ = 0;
        started_ = Clock::Now();
    }
    bool IsRunning() const { return started_ != 0; }
    int64_t ElapsedTicks() const { return passed_ + (started_ ? Clock::Now() - started_ : 0); }
    double ElapsedSeconds() const { return static_cast<double>(ElapsedTicks()) / Frequency; }

private:
    int64_t passed_ = 0;
    int64_t started_ = 0;  // 0 while stopped
};
