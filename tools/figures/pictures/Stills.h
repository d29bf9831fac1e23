// Pictures of idols without background: for lives in 2D ("chara2d_ex001_CODE" and so on, in four pieces each), for results and for the title.
#pragma once
#include <string>

#include "tools/figures/painting/PictureTexts.h"

namespace tools::figures {

void WriteStills(const PictureTexts& texts, Share share, const std::string& folder);  // of the idols in all costumes that they can get

// The first five idols in their gowns, side by side: "Troupe.png" with a sprite for each.
void WriteTroupe(const PictureTexts& texts, const std::string& folder);

}  // namespace tools::figures
