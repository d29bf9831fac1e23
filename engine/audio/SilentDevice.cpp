#include "engine/audio/SilentDevice.h"

#include "engine/core/Clock.h"

SilentDevice::SilentDevice(Producer& producer)
    : producer_(producer), start_(Clock::Now()), first_(producer.Produced()) {}

void SilentDevice::Advance(int64_t now) {
    float block[Block * 2];
    while (producer_.Produced() < Heard(now) + Ahead) {
        // On the test clock the same script hears the same, however fast it runs.
        if (TestClock::IsUsed()) producer_.WaitForDecoder();
        producer_.Produce(block);
    }
}

double SilentDevice::Heard(int64_t now) const {
    return first_ + static_cast<double>(now - start_) * Rate / Clock::Second;
}
