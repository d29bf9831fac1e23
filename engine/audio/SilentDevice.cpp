#include "engine/audio/SilentDevice.h"

#include <utility>

#include "engine/core/Clock.h"

SilentDevice::SilentDevice(Producer& producer) : producer_(producer), start_(Clock::Now()), first_(producer.Produced()), last_(start_) {}

void SilentDevice::Advance(int64_t now) {
    constexpr int64_t Stopped = Clock::Second / 2;
    if (const int64_t gap = now - std::exchange(last_, now); gap > Stopped) start_ += gap;  // the program was suspended: real outputs pause, too
    float block[Block * 2];
    while (producer_.Produced() < Heard(now) + Ahead) {
        // With the test clock, the sound mustn't depend on how fast the decoder is.
        if (TestClock::IsUsed()) producer_.WaitForDecoder();
        producer_.Produce(block);
    }
}

double SilentDevice::Heard(int64_t now) const { return first_ + static_cast<double>(now - start_) * Rate / Clock::Second; }
