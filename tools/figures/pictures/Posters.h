// Posters: a backdrop, mostly with idols in front of it. content/figures/posters.txt lists them.
#pragma once
#include <string>

#include "tools/figures/painting/PictureTexts.h"

namespace tools::figures {

void WritePosters(const PictureTexts& texts, const std::string& pictures, const std::string& bundles);  // pictures: the game server's folder

}  // namespace tools::figures
