// Simplifies figures that are seen small.
#pragma once
#include "tools/figures/Model.h"

namespace Figures {

constexpr float MostMissed = 0.004f;  // metres by which the simplified surface may deviate

// For each vertex, the one that replaces it when the figure is seen small: often itself.
std::vector<uint32_t> StandIns(const Part& part);

}  // namespace Figures
