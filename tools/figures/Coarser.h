// Fewer corners for figures that are seen small.
#pragma once
#include "tools/figures/Model.h"

namespace Figures {

constexpr float MostMissed = 0.004f;  // in metres, of where the surface is

// For each vertex of a part the one that stands in for it where the figure is seen small: often itself.
std::vector<uint32_t> StandIns(const Part& part);

}  // namespace Figures
