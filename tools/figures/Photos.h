// Pictures of idols for the blog, the home's banners and the help pages, as photos.txt and slides.txt in content/figures/cards tell.
#pragma once
#include <string>

#include "tools/figures/Cards.h"

namespace Figures {

// Photos go into bundles, banners into a folder of the game server.
void WritePhotos(CardPainter& painter, const std::string& file, const std::string& bundles, const std::string& banners);

}  // namespace Figures
