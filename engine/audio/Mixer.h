// Turns voices into samples. Runs in the device's call: no lock, no allocation, no file, no freeing. Orders come in
// batches through a fixed queue, a frame's whole batch taking effect at one sample; answers go back in the voices.
#pragma once
#include <atomic>
#include <cstdint>
#include <span>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/TouchMixer.h"
#include "engine/audio/MixVoice.h"

class Mixer : public AudioDevice::Producer {
public:
    static constexpr int Buses = 8;
    static constexpr int MostVoices = 192;

    struct Order {
        enum class Kind : uint8_t { Start, Change, Stop, Switch, Release, EndOfBatch };
        Kind kind;
        bool paused = false;
        MixVoice* voice = nullptr;
        float gain = 0;
        int fade = 0;        // frames; of a start, stop or switch
        CuePlace step = PlaceOne;
        uint32_t tracks = 0;  // that are heard after a switch, one bit each
    };

    explicit Mixer(StreamDecoder& decoder) : decoder_(decoder) {}

    // Main thread. False when the queue has no room for the whole batch now.
    bool Hand(std::span<const Order> batch);

    void SetBusVolume(int bus, float volume) { busVolumes_[bus] = volume; }
    float Peak(int bus, int channel, double frame) const;  // around that device frame
    float Load() const { return load_; }
    int Late() const { return late_; }  // blocks that a long sound was not there for
    TouchMixer& Touches() { return touches_; }

    void Produce(float* block) override;
    void WaitForDecoder() override;
    int64_t Produced() const override { return frame_.load(std::memory_order_acquire); }

private:
    static constexpr int Block = AudioDevice::Block;
    static constexpr uint32_t QueueLength = 4096;
    static constexpr int Metered = 64;  // blocks

    void TakeOrders();
    bool CanTake(uint32_t from, uint32_t& end) const;
    void Take(const Order& order);
    bool Mix(MixVoice& voice);  // false once it is over
    void Sum(float* block);

    StreamDecoder& decoder_;
    Order queue_[QueueLength];
    std::atomic<uint32_t> handed_{0}, taken_{0};

    MixVoice* voices_[MostVoices];
    int voiceCount_ = 0;
    float buses_[Buses][Block * 2];
    bool busUsed_[Buses];
    float limit_ = 1;  // what the limiter lets through
    TouchMixer touches_;

    std::atomic<int64_t> frame_{0};
    std::atomic<float> busVolumes_[Buses] = {1, 1, 1, 1, 1, 1, 1, 1};
    std::atomic<float> peaks_[Metered][Buses][2] = {};
    std::atomic<float> load_{0};
    std::atomic<int> late_{0};
};
