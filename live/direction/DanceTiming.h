// Keeps dance motions in time with the music: small drifts are corrected by speed, large ones by a jump. A drift is in seconds,
// and positive when the motion is ahead of where it should be.
#pragma once
#include <algorithm>
#include <cmath>

#include "frame/data/LiveVisuals.h"

namespace Ovra::Live {

namespace DanceTiming {

constexpr float LargestDrift = 2;

// True for large drifts, which speed would correct too slowly, and for visible ones while the game is paused.
inline bool NeedsJump(float drift, float frameTime) { return std::abs(drift) > LargestDrift || (frameTime == 0 && std::abs(drift) > 0.05f); }

// The speed that corrects a drift. It changes gradually, so that the dancer doesn't jerk.
inline float SteadySpeed(float drift, float speed) {
    if (std::abs(drift) < 0.05f && speed != 1 && speed > 0.995f && speed < 1.005f) return 1;
    if (drift < -0.05f || (drift < 0 && speed != 1)) {
        const float wanted = std::min(1 - 0.5f * drift, 2.0f);
        return wanted - speed > 0.05f ? wanted - 0.5f * (wanted - speed) : wanted;
    }
    if (drift > 0.05f || (drift >= 0 && speed != 1)) {
        const float wanted = std::max(1 - 0.25f * drift, 0.5f);
        return speed - wanted > 0.01f ? wanted + 0.5f * (speed - wanted) : wanted;
    }
    return speed;
}

}  // namespace DanceTiming

// The timing of one dancer.
struct DanceIdolInfoAppendix {
    float normalLength = 0, appealLength = 0;  // lengths of her two motions, in seconds
    float currentSpeed = 1;
    float currentDelay = 0;        // seconds that she intentionally dances behind the music
    bool isDelayChanging = false;  // she hasn't reached a new delay yet
    int delaySuddenCount = 0;      // frames for which she still pauses

    void TakeDelay(float delay) {
        if (delay == currentDelay) return;
        currentDelay = delay;
        isDelayChanging = true;
    }
    // Sets the motion's speed. True if the motion must jump to the right time instead.
    bool Follow(float drift, float frameTime, DanceLagMode mode);

private:
    void Settle();
    bool ChangeDelay(float drift);
};

}  // namespace Ovra::Live
