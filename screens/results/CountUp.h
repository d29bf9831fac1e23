// Numbers of the result screens that grow from what they were before the live.
#pragma once
#include <cstdint>
#include <functional>

#include "engine/core/Routine.h"

namespace Ovra::Lumeth::LiveResult {

constexpr double SecondsBeforeOK = 0.5;  // who taps the counting to its end sees what it came to

// How much of the difference one frame adds.
double CountUpRatio();

// Once the flag is set, the end is shown at once.
Routine Count(int64_t iBegin, int64_t iEnd, double iInterval, const bool* isSkip, std::function<void(int64_t)> show);
// The same with the sound of it.
Routine CountUp(int64_t iBegin, int64_t iEnd, double iInterval, const bool* isSkip, std::function<void(int64_t)> show);

}  // namespace Ovra::Lumeth::LiveResult
