// An output for tests and tools: they request each block themselves, and get its samples.
#pragma once
#include <vector>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/HeardClock.h"

class ManualDevice : public AudioDevice {
public:
    static constexpr int Latency = 2 * Block;

    explicit ManualDevice(Producer& producer) : producer_(producer) {}
    double Heard(int64_t now) const override { return clock_.Heard(now); }
    bool IsLost() const override { return lost_; }

    // Requests a block at that time and appends it to `heard`.
    void Pull(int64_t now, std::vector<float>* heard = nullptr, bool waitForDecoder = true) {
        float block[Block * 2];
        if (waitForDecoder) producer_.WaitForDecoder();
        clock_.Asked(now, producer_.Produced());
        producer_.Produce(block);
        if (heard) heard->insert(heard->end(), block, block + Block * 2);
    }
    void Lose() { lost_ = true; }

private:
    Producer& producer_;
    HeardClock clock_{Latency};
    bool lost_ = false;
};
