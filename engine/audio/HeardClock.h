// Tells which frame leaves the loudspeaker, from the moments at which a device asked for its blocks. A device can
// ask late, never early, so the earliest of the last requests show its true pace.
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
    std::atomic<double> start_{Unknown};  // when frame 0 would have been asked for
};
