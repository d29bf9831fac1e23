// Mixes voices into samples. Produce runs in the sound device's callback, so it never locks, allocates, frees or reads files. The main
// thread sends it orders in batches, through a queue of fixed size. All orders of a batch take effect at the same sample.
#pragma once
#include <atomic>
#include <cstdint>
#include <span>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/MixVoice.h"
#include "engine/audio/TouchMixer.h"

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
        int fade = 0;  // in sample frames; used by Start, Stop and Switch
        CuePlace step = PlaceOne;
        uint32_t tracks = 0;  // one bit for each track that is heard after a switch
    };

    explicit Mixer(StreamDecoder& decoder) : decoder_(decoder) {}

    // Main thread. False when the queue has no room for the whole batch now.
    bool Hand(std::span<const Order> batch);

    void SetBusVolume(int bus, float volume) { busVolumes_[bus] = volume; }
    float Peak(int bus, int channel, double frame) const;  // the peak in the block that contains `frame` and in the two previous blocks
    float Load() const { return load_; }
    int Late() const { return late_; }  // how often a compressed wave wasn't decoded in time for a block
    TouchMixer& Touches() { return touches_; }

    void Produce(float* block) override;
    void WaitForDecoder() override;
    int64_t Produced() const override { return frame_.load(std::memory_order_acquire); }

private:
    static constexpr int Block = AudioDevice::Block;
    static constexpr uint32_t QueueLength = 4096;
    static constexpr int Metered = 64;  // blocks whose peaks are kept

    void TakeOrders();
    bool CanTake(uint32_t from, uint32_t& end) const;
    void Take(const Order& order);
    bool Mix(MixVoice& voice);  // false once the voice has ended
    void Sum(float* block);

    StreamDecoder& decoder_;
    Order queue_[QueueLength];
    std::atomic<uint32_t> handed_{0}, taken_{0};

    MixVoice* voices_[MostVoices];
    int voiceCount_ = 0;
    float buses_[Buses][Block * 2];
    bool busUsed_[Buses];
    float limit_ = 1;  // the factor by which the limiter lowers the sound
    TouchMixer touches_;

    std::atomic<int64_t> frame_{0};
    std::atomic<float> busVolumes_[Buses] = {1, 1, 1, 1, 1, 1, 1, 1};
    std::atomic<float> peaks_[Metered][Buses][2] = {};
    std::atomic<float> load_{0};
    std::atomic<int> late_{0};
};
