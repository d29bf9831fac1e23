// Plays the mixer's samples on the system's sound output.
#pragma once
#include <memory>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/HeardClock.h"

class SystemDevice : public AudioDevice {
public:
    // Null when no output can be opened.
    static std::unique_ptr<AudioDevice> Open(Producer& producer);

    // A number that changes when a sound device or sound server of the system comes or goes. 0: there is none.
    static uint64_t Surroundings();

    ~SystemDevice() override;
    double Heard(int64_t now) const override { return clock_.Heard(now); }
    bool IsLost() const override;

private:
    explicit SystemDevice(Producer& producer) : producer_(producer) {}
    static void Fill(void* self, uint8_t* bytes, int size);

    Producer& producer_;
    HeardClock clock_{2 * Block};
    std::atomic<int64_t> lastAsked_{0};
    uint32_t id_ = 0;
};
