// A small shake that never repeats: three slow swings, whose pace wanders. Below its first strength two more swings slow it
// down, at times to a standstill.
#pragma once
#include <array>

#include "engine/core/Vector.h"

namespace Ovra::Live {

class Quiverer {
public:
    Vector3 outv;
    float fmMag = 0;  // how much the pace wanders

    void Init();
    void Exec(float speed);

    // Negative ones are ignored.
    void SetSpeedMag(float value) {
        if (value >= 0) speedMag = speedMagRnd * value;
    }
    void SetAmpMag(float value) {
        if (value < 0) return;
        if (ampMag0 < 0) ampMag0 = value * 1.1f;
        ampMag = value;
    }

private:
    static constexpr size_t N = 3, All = 5;
    std::array<float, All> angs{}, fmAngs{}, fmAngAdds{}, outv5{};
    float speedMagRnd = 1, speedMag = 0, ampMag0 = -1, ampMag = 0, slowMag = 1;
};

}  // namespace Ovra::Live
