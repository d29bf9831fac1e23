// Counts up the numbers on the result screens.
#pragma once
#include <cstdint>
#include <functional>

#include "engine/core/Routine.h"

namespace Ovra::Lumeth::LiveResult {

constexpr double SecondsBeforeOK = 0.5;  // pause before the OK button appears, so that the player sees the final numbers

// The share of the difference that is added in each frame.
double CountUpRatio();

// Shows numbers from iBegin to iEnd, iInterval more in each frame. Once *isSkip is true, shows iEnd at once.
Routine Count(int64_t iBegin, int64_t iEnd, double iInterval, const bool* isSkip, std::function<void(int64_t)> show);
// The same with sound.
Routine CountUp(int64_t iBegin, int64_t iEnd, double iInterval, const bool* isSkip, std::function<void(int64_t)> show);

}  // namespace Ovra::Lumeth::LiveResult
