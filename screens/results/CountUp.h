// Counts numbers on the result screens up from their values before the live.
#pragma once
#include <cstdint>
#include <functional>

#include "engine/core/Routine.h"

namespace Ovra::Lumeth::LiveResult {

constexpr double SecondsBeforeOK = 0.5;  // so that the player sees the result after a tap that ends the counting

// How much of the difference one frame adds.
double CountUpRatio();

// Once the flag is set, the end is shown at once.
Routine Count(int64_t iBegin, int64_t iEnd, double iInterval, const bool* isSkip, std::function<void(int64_t)> show);
// The same with sound.
Routine CountUp(int64_t iBegin, int64_t iEnd, double iInterval, const bool* isSkip, std::function<void(int64_t)> show);

}  // namespace Ovra::Lumeth::LiveResult
