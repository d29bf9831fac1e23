// Dances: a song's sections filled with moves, as content/figures/dances tells.
#pragma once
#include "tools/figures/Motion.h"

namespace Figures {

// The clips of all five dancers, and the first one's appeal, in bundles of their own.
void WriteDance(const MotionBook& moves, const std::string& text, const std::string& folder);

}  // namespace Figures
