// Dances: a song's sections filled with moves, as content/figures/dances tells.
#pragma once
#include "tools/figures/Motion.h"

namespace Figures {

// Seconds from the beginning of a song's special appeal to its pose, and to its end.
struct AppealTimes {
    float pose = 6, end = 8;
};

// The clips of all five dancers, and the first one's appeal, in bundles of their own.
void WriteDance(const MotionBook& moves, const std::string& text, const AppealTimes& appeal, const std::string& folder);

}  // namespace Figures
