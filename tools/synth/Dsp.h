// Small building blocks of sound: oscillators, filters, envelopes, noise.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <vector>

namespace synth {

constexpr int Rate = 48000;
constexpr float Pi = std::numbers::pi_v<float>;

inline float Db(float db) { return std::pow(10.0f, db / 20); }
inline float Hertz(float pitch) { return 440 * std::exp2((pitch - 69) / 12); }  // of a MIDI pitch
inline float Mix(float a, float b, float share) { return a + (b - a) * share; }
inline int Samples(double seconds) { return static_cast<int>(seconds * Rate + 0.5); }

// Two channels of the same length that grow when something is added behind their end.
struct Stereo {
    std::vector<float> left, right;

    size_t Size() const { return left.size(); }
    void Resize(size_t size) {
        left.resize(size);
        right.resize(size);
    }
    void Add(const Stereo& other, int64_t at, float gainLeft = 1, float gainRight = 1) {
        const size_t from = at < 0 ? static_cast<size_t>(-at) : 0;
        if (from >= other.Size()) return;
        if (Size() < at + other.Size()) Resize(at + other.Size());
        for (size_t i = from; i < other.Size(); ++i) {
            left[at + i] += other.left[i] * gainLeft;
            right[at + i] += other.right[i] * gainRight;
        }
    }
    template <class F> void Each(F&& change) {
        for (float& sample : left) change(sample);
        for (float& sample : right) change(sample);
    }
};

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

// A saw or pulse whose corners are rounded just enough not to alias.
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

// A state-variable filter: low, band and high pass at once, steady while it is moved.
class Filter {
public:
    Filter() = default;
    Filter(float hertz, float q) { Set(hertz, q); }
    void Set(float hertz, float q = 0.707f) {
        const float g = std::tan(Pi * std::clamp(hertz, 10.0f, Rate * 0.45f) / Rate);
        k_ = 1 / q;
        a1_ = 1 / (1 + g * (g + k_));
        a2_ = g * a1_;
        a3_ = g * a2_;
    }
    float Low(float x) { return Run(x), low_; }
    float Band(float x) { return Run(x), band_ * k_; }  // full level at its middle
    float High(float x) { return Run(x), x - k_ * band_ - low_; }

private:
    void Run(float x) {
        const float v3 = x - c2_;
        band_ = a1_ * c1_ + a2_ * v3;
        low_ = c2_ + a2_ * c1_ + a3_ * v3;
        c1_ = 2 * band_ - c1_;
        c2_ = 2 * low_ - c2_;
    }
    float k_ = 1, a1_ = 1, a2_ = 0, a3_ = 0, c1_ = 0, c2_ = 0, band_ = 0, low_ = 0;
};

// Attack in a straight line, then decay and release along exponentials. Times in seconds.
class Envelope {
public:
    Envelope(float attack, float decay, float sustain, float release, double length)
        : attack_(std::max(1.0f, attack * Rate)), decay_(Factor(decay)), release_(Factor(release)), sustain_(sustain),
          end_(Samples(length)) {}
    float Next() {
        if (at_ >= end_) level_ *= release_;
        else if (at_ < attack_) level_ = at_ / attack_;
        else level_ = sustain_ + (level_ - sustain_) * decay_;
        ++at_;
        return level_;
    }

private:
    static float Factor(float seconds) { return std::exp(-3.0f / std::max(1.0f, seconds * Rate)); }  // to 5 % in that time
    float attack_, decay_, release_, sustain_, level_ = 0;
    int at_ = 0, end_;
};

// A soft limit at 1, close to the hyperbolic tangent.
inline float Soften(float x) {
    x = std::clamp(x, -3.0f, 3.0f);
    return x * (27 + x * x) / (27 + 9 * x * x);
}

// A slow sine for vibrato and its like, worked out only now and then.
class Sway {
public:
    Sway(float hertz, float phase) : step_(hertz * Every / Rate), phase_(phase), now_(std::sin(2 * Pi * phase)) {}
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

}  // namespace synth
