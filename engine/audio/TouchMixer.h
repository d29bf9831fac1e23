// The channels of the touch sounds. The main thread writes atomic values, which the mixer reads in each block: no queue,
// no lock.
#pragma once
#include <atomic>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/audio/TouchSounds.h"

class TouchMixer {
public:
    using Samples = std::vector<float>;  // interleaved stereo at the device's rate

    // Main thread.
    void Bind(int channel, std::shared_ptr<const Samples> samples);
    void SetVolume(int channel, float volume) { channels_[channel].volume = volume; }
    void Play(int channel);
    void Stop(int channel);
    void Clean();  // frees samples that the mixer no longer uses
    int64_t MemoryBytes() const;

    // Called by the mixer.
    void Mix(float* block);

private:
    struct Channel {
        std::atomic<const Samples*> samples{nullptr};
        std::atomic<float> volume{1};
        std::atomic<uint32_t> order{0};  // the lowest bit is 1 after Play and 0 after Stop, the others count the calls of Play

        uint32_t done = 0;
        const Samples* playing = nullptr;
        size_t place = 0;
        float level = 0;
    };
    static void CutOff(Channel& channel, float* block);

    Channel channels_[TouchSounds::Channels];
    std::atomic<uint32_t> blocks_{0};

    struct Held {
        std::shared_ptr<const Samples> samples;
        int channel;  // -1 once the channel has other samples or none
        uint32_t replaced;
    };
    std::vector<Held> held_;
};
