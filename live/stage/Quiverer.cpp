/*
 * Each oscillation has an angle, and a second angle that varies the first one's speed. Init() must
 * run before SetSpeedMag(), which uses the random factor drawn there. Exec() then advances the
 * angles by one step and leaves the result in outv.
 */
#include "live/stage/Quiverer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Maths.h"
#include "engine/core/Random.h"

namespace Ovra::Live {

namespace {
float rndMag(float mag) { return 1 + (Random::Value() - 0.5f) * mag; }
}  // namespace

void Quiverer::Init() {
    constexpr std::array<float, All> adds{0.1154f, 0.1994f, 0.1594f, 0.0558f, 0.0242f};
    for (size_t i = 0; i < All; ++i) fmAngAdds_[i] = adds[i] * rndMag(0.1f);
    speedMagRnd_ = 2 + (Random::Value() - 0.5f) * 0.05f;
    for (size_t i = 0; i < All; ++i) {
        angs_[i] = Random::Value() * 360;
        fmAngs_[i] = Random::Value() * 360;
    }
}

void Quiverer::Exec(float speed) {
    const bool isCalm = ampMag_ < ampMag0_;
    for (size_t i = 0; i < (isCalm ? All : N); ++i) {
        // The last two aren't slowed themselves. Otherwise a slowMag_ of 0 would stop them as
        // well, and the shake could never start again.
        const float step = speedMag_ * speed * (i < N ? slowMag_ : 1);
        fmAngs_[i] = Maths::Wrap(fmAngs_[i] + step * fmAngAdds_[i], 360);
        angs_[i] = Maths::Wrap(angs_[i] + step * (1 + fmMag * std::sin(fmAngs_[i] * Maths::ToDegrees)), 360);
        outv5_[i] = std::sin(angs_[i] * Maths::ToDegrees);  // not ToRadians: with it, the shake would be far too slow
    }
    slowMag_ = isCalm ? std::max(0.0f, (outv5_[3] + outv5_[4]) / 2) : 1;
    outv = Vector3(outv5_[0], outv5_[1], outv5_[2]) * ampMag_;
}

}  // namespace Ovra::Live
