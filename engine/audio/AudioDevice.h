// Takes finished samples from the mixer: the system's output, one that is silent, or one pulled by hand.
#pragma once
#include <cstdint>
#include <memory>

class AudioDevice {
public:
    static constexpr int Rate = 48000;
    static constexpr int Block = 256;

    class Producer {
    public:
        virtual ~Producer() = default;
        virtual void Produce(float* block) = 0;  // interleaved stereo
        virtual void WaitForDecoder() = 0;       // returns when the next block can be whole
        virtual int64_t Produced() const = 0;    // frames, over all devices
    };

    virtual ~AudioDevice() = default;

    virtual void Advance(int64_t /*now*/) {}  // once a frame, with the clock's time

    // The frame that leaves the loudspeaker at that time, counted as the producer does.
    virtual double Heard(int64_t now) const = 0;

    virtual bool IsLost() const { return false; }  // the system has taken it away
};
