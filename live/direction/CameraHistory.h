// Smooths the camera's movement: sideways over 5 frames, vertically and in depth over 40.
#pragma once
#include <algorithm>
#include <array>

#include "engine/core/Vector.h"

namespace Ovra::Live {

class CameraHistory {
public:
    static constexpr int histXMax = 5, histYMax = 40, histZMax = 40;

    Vector3 Smooth(Vector3 v) { return {x_.Add(v.x), y_.Add(v.y), z_.Add(v.z)}; }
    void Clear() { x_.count = y_.count = z_.count = 0; }

private:
    // The mean of the latest values.
    template <int Max>
    struct Axis {
        std::array<float, Max> values;
        int count = 0, next = 0;

        float Add(float value) {
            if (count == 0) next = 0;
            values[size_t(next)] = value;
            next = (next + 1) % Max;
            count = std::min(count + 1, Max);
            float sum = 0;
            for (int i = 0; i < count; ++i) sum += values[size_t(i)];
            return sum / float(count);
        }
    };
    Axis<histXMax> x_;
    Axis<histYMax> y_;
    Axis<histZMax> z_;
};

}  // namespace Ovra::Live
