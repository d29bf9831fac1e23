// Small building blocks of sound: oscillators, filters, envelopes, noise.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <vector>

namespace tools::synth {

constexpr int Rate = 48000;
constexpr float Pi = std::numbers::pi_v<float>;

inline float Db(float db) { return std::pow(10.0f, db / 20); }
inline float Hertz(float pitch) { return 440 * std::exp2((pitch - 69) / 12); }  // the frequency of a MIDI pitch
inline float Mix(float a, float b, float share) { return a + (b - a) * share; }
inline int Samples(double seconds) { return int(seconds * Rate + 0.5); }

using Both = float __attribute__((vector_size(2 * sizeof(float))));  // left and right
using Four = float __attribute__((vector_size(4 * sizeof(float))));
using Lanes = float __attribute__((vector_size(8 * sizeof(float))));

// How loud a sound is on both sides. pan: from -1 (left) to 1 (right).
inline Both Panned(float pan, float level) { return Both{std::sqrt((1 - pan) / 2), std::sqrt((1 + pan) / 2)} * level; }
// The same for a sound that is stereo already: only the side away from `pan` becomes softer.
inline Both Balance(float pan) { return {std::min(1.0f, 1 - pan), std::min(1.0f, 1 + pan)}; }

// Two channels of the same length that grow when something is added behind their end.
struct Stereo {
    std::vector<float> left, right;

    size_t Size() const { return left.size(); }
    void Resize(size_t size) {
        left.resize(size);
        right.resize(size);
    }
    void Reserve(double seconds) {  // avoids copying minutes of sound when it grows
        left.reserve(Samples(seconds));
        right.reserve(Samples(seconds));
    }
    void Add(const Stereo& other, int64_t at, Both gain = Both{1, 1}) {
        const size_t from = at < 0 ? size_t(-at) : 0;
        if (from >= other.Size()) return;
        if (Size() < at + other.Size()) Resize(at + other.Size());
        for (size_t i = from; i < other.Size(); ++i) {
            left[at + i] += other.left[i] * gain[0];
            right[at + i] += other.right[i] * gain[1];
        }
    }
    Both At(size_t i) const { return {left[i], right[i]}; }
    void Set(size_t i, Both sample) {
        left[i] = sample[0];
        right[i] = sample[1];
    }
    void Scale(size_t i, float gain) { Set(i, At(i) * gain); }
    void Scale(float gain) {
        for (size_t i = 0; i < Size(); ++i) Scale(i, gain);
    }
};
inline Stereo Silence(double seconds) {
    Stereo sound;
    sound.Resize(Samples(seconds));
    return sound;
}

class Noise {
public:
    explicit Noise(uint32_t seed = 1) : state_(seed * 2654435761u + 12345) {}
    uint32_t Bits() {
        state_ ^= state_ << 13;
        state_ ^= state_ >> 17;
        state_ ^= state_ << 5;
        return state_;
    }
    float Next() { return static_cast<int32_t>(Bits()) * (1.0f / 2147483648.0f); }  // -1 to 1
    float Between(float low, float high) { return Mix(low, high, (Next() + 1) / 2); }

private:
    uint32_t state_;
};

// A saw, pulse or sine wave. Corners are rounded to avoid aliasing.
class Oscillator {
public:
    explicit Oscillator(float phase = 0) : phase_(phase) {}
    float Saw(float hertz) {
        const float step = hertz / Rate;
        const float value = 2 * phase_ - 1 - Corner(phase_, step);
        Move(step);
        return value;
    }
    float Pulse(float hertz, float width = 0.5f) {
        const float step = hertz / Rate;
        float other = phase_ + 1 - width;
        if (other >= 1) other -= 1;
        const float value = (phase_ < width ? 1.0f : -1.0f) + Corner(phase_, step) - Corner(other, step);
        Move(step);
        return value - (2 * width - 1);
    }
    float Sine(float hertz) {
        const float value = std::sin(2 * Pi * phase_);
        Move(hertz / Rate);
        return value;
    }
    float Phase() const { return phase_; }

private:
    static float Corner(float phase, float step) {
        if (phase < step) {
            const float t = phase / step;
            return t + t - t * t - 1;
        }
        if (phase > 1 - step) {
            const float t = (phase - 1) / step;
            return t * t + t + t + 1;
        }
        return 0;
    }
    void Move(float step) {
        phase_ += step;
        if (phase_ >= 1) phase_ -= 1;
    }
    float phase_;
};

// Several saw waves at once, one for each element of Value.
template <class Value> class Saws {
public:
    explicit Saws(Value phase = {}) : phase_(phase) {}
    void Tune(Value hertz) {
        step_ = hertz / Rate;
        turn_ = Rate / hertz;
    }
    Value Next() {
        const Value begun = 1 - __builtin_elementwise_min(phase_ * turn_, Value{} + 1);
        const Value left = 1 - __builtin_elementwise_min((1 - phase_) * turn_, Value{} + 1);
        const Value value = 2 * phase_ - 1 + begun * begun - left * left;
        phase_ += step_;
        phase_ += __builtin_convertvector(phase_ >= 1, Value);  // true is -1
        return value;
    }

private:
    Value phase_, step_{}, turn_{};
};

// A state-variable filter: low, band or high pass. It is stable while its frequency changes. A value may be several floats, each
// with a filter of its own.
template <class Value> class Filters {
public:
    Filters() = default;
    Filters(float hertz, float q) { Set(Value{} + hertz, Value{} + q); }
    void Set(Value hertz, Value q) {
        const Value x = __builtin_elementwise_max(__builtin_elementwise_min(hertz, Value{} + Rate * 0.45f), Value{} + 10) * (Pi / Rate);
        const Value xx = x * x, g = x * (105 - 10 * xx) / (105 - 45 * xx + xx * xx);  // approximates the tangent
        k_ = 1 / q;
        const Value a = 1 / (1 + g * (g + k_));
        keep_ = a + a - 1;
        mix_ = 2 * g * a;
        follow_ = g * mix_;
    }
    Value Low(Value x) { return After(x).low_; }
    Value Band(Value x) { return After(x).band_ * k_; }  // unity gain at the centre frequency
    Value High(Value x) {
        After(x);
        return x - k_ * band_ - low_;
    }

private:
    // Dependency chains are kept short: the synthesis spends most of its time here.
    const Filters& After(Value x) {
        const Value apart = x - c2_, c1 = keep_ * c1_ + mix_ * apart, c2 = (c2_ + mix_ * c1_) + follow_ * apart;
        band_ = (c1_ + c1) * 0.5f;
        low_ = (c2_ + c2) * 0.5f;
        c1_ = c1;
        c2_ = c2;
        return *this;
    }
    Value k_ = Value{} + 1, keep_ = Value{} + 1, mix_{}, follow_{}, c1_{}, c2_{}, band_{}, low_{};
};
using Filter = Filters<float>;

// Linear attack, then exponential decay and release. Times in seconds.
class Envelope {
public:
    Envelope(float attack, float decay, float sustain, float release, double length)
        : attack_(std::max(1.0f, attack * Rate)), decay_(Factor(decay)), release_(Factor(release)), sustain_(sustain), end_(Samples(length)) {}
    float Next() {
        if (at_ >= end_) level_ *= release_;
        else if (at_ < attack_) level_ = at_ / attack_;
        else level_ = sustain_ + (level_ - sustain_) * decay_;
        ++at_;
        return level_;
    }

private:
    // The factor for each sample; after `seconds`, 5 % are left.
    static float Factor(float seconds) { return std::exp(-3.0f / std::max(1.0f, seconds * Rate)); }
    float attack_, decay_, release_, sustain_, level_ = 0;
    int at_ = 0, end_;
};

// A soft limit at 1, close to the hyperbolic tangent.
template <class Value> Value Soften(Value x) {
    x = __builtin_elementwise_max(__builtin_elementwise_min(x, Value{} + 3), Value{} - 3);
    return x * (x * x + 27) / (x * x * 9 + 27);
}

// A slow sine for chorus and tremolo. It is computed every 32 samples, and interpolated in between.
class SlowSine {
public:
    SlowSine(float hertz, float phase) : step_(hertz * Every / Rate), phase_(phase), now_(std::sin(2 * Pi * phase)) {}
    float Next() {
        if (left_-- == 0) {
            left_ = Every - 1;
            phase_ += step_;
            if (phase_ >= 1) phase_ -= 1;
            slope_ = (std::sin(2 * Pi * phase_) - now_) / Every;
        }
        return now_ += slope_;
    }

private:
    static constexpr int Every = 32;
    float step_, phase_, now_, slope_ = 0;
    int left_ = 0;
};

}  // namespace tools::synth
