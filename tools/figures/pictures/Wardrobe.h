// Icons of idols in each costume that they can get. "costume_icon_ex003_001" shows idol 1 in costume ex003. "gasha_ex003_001" is a
// larger picture, made only for costumes that a gasha may give.
#pragma once
#include <string>

#include "tools/figures/painting/PictureTexts.h"

namespace tools::figures {

void WriteWardrobe(const PictureTexts& texts, Share share, const std::string& folder);

}  // namespace tools::figures
