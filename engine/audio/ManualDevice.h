// An output pulled by hand: tests and tools hear what the mixer makes, block by block.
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

    // Asks for a block at that time and adds it to what has been heard.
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
