// A sound output: the system's, a silent one, or one for tests. It takes its samples from the mixer.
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
        virtual void WaitForDecoder() = 0;       // returns once all compressed sounds are decoded far enough for the next block
        virtual int64_t Produced() const = 0;    // sample frames so far (a left and a right sample each), also those for earlier devices
    };

    virtual ~AudioDevice() = default;

    virtual void Advance(int64_t /*now*/) {}  // called once in each frame of the game, with Clock::Now()

    // The sample frame that is heard at that time, counted like Produced().
    virtual double Heard(int64_t now) const = 0;

    virtual bool IsLost() const { return false; }  // the output has gone, or no longer asks for samples
};
