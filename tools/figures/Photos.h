// Pictures of idols for blogs, the home's banners and help pages, defined by photos.txt and slides.txt in content/figures/cards.
#pragma once
#include <string>

#include "tools/figures/Cards.h"

namespace Figures {

// Photos go into bundles, banners into a folder of the game server.
void WritePhotos(CardPainter& painter, const std::string& file, const std::string& bundles, const std::string& banners);

}  // namespace Figures
