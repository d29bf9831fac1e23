#include "live/direction/DanceTiming.h"

namespace Ovra::Live {

void DanceIdolInfoAppendix::Settle() {
    currentSpeed = 1;
    isDelayChanging = false;
    delaySuddenCount = 0;
}

bool DanceIdolInfoAppendix::Follow(float drift, float frameTime, DanceLagMode mode) {
    if (DanceTiming::NeedsJump(drift, frameTime) || (isDelayChanging && mode == DanceLagMode::Seek)) {
        Settle();
        return true;
    }
    if (!isDelayChanging) currentSpeed = DanceTiming::SteadySpeed(drift, currentSpeed);
    return isDelayChanging && mode == DanceLagMode::Speed && ChangeDelay(drift);
}

// True if the motion must jump. Late motions run faster, early ones slower. A motion over two frames early first stops for two frames.
bool DanceIdolInfoAppendix::ChangeDelay(float drift) {
    constexpr float TwoFrames = 1 / 30.0f, TenFrames = 1 / 6.0f;
    const bool isThere = std::abs(drift) < 0.0125f && currentSpeed > 0.99f && currentSpeed < 1.01f;
    if (isThere || std::abs(drift) >= TenFrames) {
        Settle();
        return !isThere;
    }
    if (delaySuddenCount >= 1) {
        --delaySuddenCount;
    } else if (drift < -TwoFrames) {
        currentSpeed = -drift * 60;
    } else if (drift > TwoFrames) {
        delaySuddenCount = 1;
        currentSpeed = 0;
    } else if (drift < 0) {
        currentSpeed = 1 - 30 * drift;
    } else if (drift > 0) {
        currentSpeed = 1 - 10 * drift;
    }
    return false;
}

}  // namespace Ovra::Live
