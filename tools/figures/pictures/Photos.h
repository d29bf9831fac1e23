// Pictures of idols for blogs, help pages, and the home's banners and news, defined by photos.txt and slides.txt in content/figures/cards.
#pragma once
#include <string>

#include "tools/figures/pictures/Cards.h"

namespace tools::figures {

// Writes banners into the folder `banners`, for the game server, and all other pictures into bundles.
void WritePhotos(const CardTexts& texts, const std::string& file, const std::string& bundles, const std::string& banners);

}  // namespace tools::figures
