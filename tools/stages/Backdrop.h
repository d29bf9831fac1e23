// What a stage looks like without 3D: one drawing, of which the middle is shown on upright screens.
#pragma once
#include <string>

namespace stages {

// Writes UI/Places/NAME and NAME_pale, which lie behind screens, and "stage2d_NAME_w" (landscape) and "stage2d_NAME_l" (portrait) from NAME.svg, which can use content/figures/cards/shared.svg.
void WriteBackdrops(const std::string& path, const std::string& folder);

}  // namespace stages
