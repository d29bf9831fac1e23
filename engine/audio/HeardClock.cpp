#include "engine/audio/HeardClock.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioDevice.h"

namespace {
constexpr double FrameLength = 1e9 / AudioDevice::Rate;
constexpr double Step = AudioDevice::Block * FrameLength * 0.02;  // start_'s largest change per request; more would make movements stutter
constexpr double Gap = 20e6;  // 20 ms; a larger error of start_ is corrected at once: the device has dropped out, or has just been started
}  // namespace

void HeardClock::Asked(int64_t now, int64_t frame) {
    lead_[asked_++ % Remembered] = static_cast<double>(now) - frame * FrameLength;
    const double earliest = *std::min_element(lead_, lead_ + std::min<int64_t>(asked_, Remembered));
    const double start = start_.load(std::memory_order_relaxed);
    const double off = earliest - start;
    start_.store(start == Unknown || std::fabs(off) > Gap ? earliest : start + std::clamp(off, -Step, Step), std::memory_order_relaxed);
}

double HeardClock::Heard(int64_t now) const {
    const double start = start_.load(std::memory_order_relaxed);
    return start == Unknown ? -1 : (static_cast<double>(now) - start) / FrameLength - latency_;
}
