#include "live/stage/Quiverer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Maths.h"
#include "engine/core/Random.h"

namespace Ovra::Live {

namespace {
float rndMag(float mag) { return 1 + (Random::Value() - 0.5f) * mag; }
}

void Quiverer::Init() {
    constexpr std::array<float, All> adds{0.1154f, 0.1994f, 0.1594f, 0.0558f, 0.0242f};
    for (size_t i = 0; i < All; ++i) fmAngAdds[i] = adds[i] * rndMag(0.1f);
    speedMagRnd = 2 + (Random::Value() - 0.5f) * 0.05f;
    for (size_t i = 0; i < All; ++i) {
        angs[i] = Random::Value() * 360;
        fmAngs[i] = Random::Value() * 360;
    }
}

void Quiverer::Exec(float speed) {
    const bool isCalm = ampMag < ampMag0;
    for (size_t i = 0; i < (isCalm ? All : N); ++i) {
        const float step = speedMag * speed * (i < N ? slowMag : 1);
        fmAngs[i] = Maths::Wrap(fmAngs[i] + step * fmAngAdds[i], 360);
        angs[i] = Maths::Wrap(angs[i] + step * (1 + fmMag * std::sin(fmAngs[i] * Maths::ToDegrees)), 360);
        outv5[i] = std::sin(angs[i] * Maths::ToDegrees);  // many turns to a step: that is what shakes
    }
    slowMag = isCalm ? std::max(0.0f, (outv5[3] + outv5[4]) / 2) : 1;
    outv = Vector3(outv5[0], outv5[1], outv5[2]) * ampMag;
}

}  // namespace Ovra::Live
