// What a stage looks like without 3D: one drawing, of which the middle is shown on upright screens.
#pragma once
#include <string>

namespace stages {

// Writes "stage2d_NAME_w" and "stage2d_NAME_l" of NAME.svg; its common pieces are those of the cards' settings.
void WriteBackdrops(const std::string& path, const std::string& folder);

}  // namespace stages
