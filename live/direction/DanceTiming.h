// Keeps motions on the music: small drifts are made up for by speed, large ones by a jump. Drifts are seconds that a motion is
// ahead of the music.
#pragma once
#include <algorithm>
#include <cmath>

#include "frame/data/LiveVisuals.h"

namespace Ovra::Live {

namespace DanceTiming {

constexpr float LargestDrift = 2;

// What nobody would notice, or what a standing picture would show.
inline bool NeedsJump(float drift, float frameTime) { return std::abs(drift) > LargestDrift || (frameTime == 0 && std::abs(drift) > 0.05f); }

// The speed with which a motion catches up: halfway from the former one, so that it doesn't jerk.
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

// How one dancer stands to the music.
struct DanceIdolInfoAppendix {
    float normalLength = 0, appealLength = 0;  // of her two motions
    float currentSpeed = 1;
    float currentDelay = 0;        // by which she dances behind the music
    bool isDelayChanging = false;  // she hasn't caught up with a new delay yet
    int delaySuddenCount = 0;      // frames for which she still stands still

    void TakeDelay(float delay) {
        if (delay == currentDelay) return;
        currentDelay = delay;
        isDelayChanging = true;
    }
    // Sets the speed; true when she must jump to her place in the music.
    bool Follow(float drift, float frameTime, DanceLagMode mode);

private:
    void Settle();
    bool ChangeDelay(float drift);
};

}  // namespace Ovra::Live
