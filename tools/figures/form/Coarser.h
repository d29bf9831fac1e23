// Simplifies meshes for figures that look small on the screen.
#pragma once
#include "tools/figures/form/Model.h"

namespace tools::figures {

constexpr float MostMissed = 0.004f;  // metres by which the simplified surface may deviate

// For each vertex, the one that replaces it in the simplified mesh: itself if it remains.
std::vector<uint32_t> StandIns(const Part& part);

}  // namespace tools::figures
