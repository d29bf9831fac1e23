// Computes which sample frame is heard at a given time, from the times at which the device has requested its blocks. Many requests
// are delayed, so only the one with the least delay is used, out of the 64 most recent ones.
#pragma once
#include <atomic>
#include <cstdint>
#include <limits>

class HeardClock {
public:
    explicit HeardClock(int latency) : latency_(latency) {}

    // Device thread: the device has asked for the block that begins with this frame.
    void Asked(int64_t now, int64_t frame);

    // Any thread. Negative before the first frame is heard.
    double Heard(int64_t now) const;

private:
    static constexpr int Remembered = 64;  // blocks, a third of a second

    const int latency_;  // frames between a request and its sound
    double lead_[Remembered] = {};
    int64_t asked_ = 0;
    static constexpr double Unknown = std::numeric_limits<double>::lowest();
    std::atomic<double> start_{Unknown};  // the time at which frame 0 was requested, computed from later requests
};
