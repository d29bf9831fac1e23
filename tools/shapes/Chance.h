// Random numbers that are the same in every build.
#pragma once
#include <cstdint>

namespace tools::shapes {

class Chance {
public:
    explicit Chance(uint32_t seed) : state_(seed) {}
    float operator()(float from = 0, float to = 1) {
        state_ = state_ * 1664525u + 1013904223u;
        return from + (to - from) * float(state_ >> 8) / float(1 << 24);
    }

private:
    uint32_t state_;
};

}  // namespace tools::shapes
