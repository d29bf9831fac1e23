// What a stage looks like without 3D: one drawing, of which the middle is shown on upright screens.
#pragma once
#include <string>

namespace tools::stages {

// Writes the pictures of a stage from NAME.svg, which can use content/figures/cards/shared.svg: "stage2d_NAME_w" (landscape) and
// "stage2d_NAME_l" (portrait) for lives, UI/Places/NAME, NAME_tile and NAME_pale for menus.
void WriteBackdrops(const std::string& path, const std::string& folder);

}  // namespace tools::stages
