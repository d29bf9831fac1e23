// Takes finished samples from the mixer: the system's output, one that is silent, or one pulled by hand.
#pragma once
#include <cstdint>
#include <memory>

class AudioDevice {
public:
    static constexpr int Rate = 48000;
    static constexpr int Block = 256;

    // Fills whole blocks of interleaved stereo samples.
    class Producer {
    public:
        virtual ~Producer() = default;
        virtual void Produce(float* samples, int frames) = 0;
    };

    virtual ~AudioDevice() = default;

    // Once a frame. `now` is the time of the clock, in nanoseconds.
    virtual void Advance(int64_t now) {}

    // The frame that leaves the loudspeaker at that time, counted from the first one that was produced.
    virtual double Heard(int64_t now) const = 0;

    virtual bool IsLost() const { return false; }  // the system has taken it away

    // None when the system has no output that opens.
    static std::unique_ptr<AudioDevice> OpenSystem(Producer& producer);
    static std::unique_ptr<AudioDevice> OpenSilent(Producer& producer);
};
