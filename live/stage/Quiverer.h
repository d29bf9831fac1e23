// A small, irregular shake: three oscillations whose speed varies. While the strength is below 1.1 times its first value,
// two more oscillations slow these down, at times to a standstill.
#pragma once
#include <array>

#include "engine/core/Vector.h"

namespace Ovra::Live {

class Quiverer {
public:
    Vector3 outv;
    float fmMag = 0;  // how much the speed varies

    void Init();
    void Exec(float speed);

    // Negative values are ignored.
    void SetSpeedMag(float value) {
        if (value >= 0) speedMag_ = speedMagRnd_ * value;
    }
    void SetAmpMag(float value) {
        if (value < 0) return;
        if (ampMag0_ < 0) ampMag0_ = value * 1.1f;
        ampMag_ = value;
    }

private:
    static constexpr size_t N = 3, All = 5;
    std::array<float, All> angs_{}, fmAngs_{}, fmAngAdds_{}, outv5_{};
    float speedMagRnd_ = 1, speedMag_ = 0, ampMag0_ = -1, ampMag_ = 0, slowMag_ = 1;
};

}  // namespace Ovra::Live
