// Pictures of idols for the blog and the home's banners, as content/figures/cards/photos.txt tells.
#pragma once
#include <string>

#include "tools/figures/Cards.h"

namespace Figures {

// Photos go into bundles, banners into a folder of the game server.
void WritePhotos(CardPainter& painter, const std::string& file, const std::string& bundles, const std::string& banners);

}  // namespace Figures
