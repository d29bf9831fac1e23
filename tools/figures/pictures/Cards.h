// Paints the cards, as content/figures/cards says.
#pragma once
#include <string>

#include "tools/figures/pictures/CardTexts.h"

namespace tools::figures {

struct CardArt {
    Picture picture;
    FacePlace face;
};
CardArt PaintCard(const CardTexts& texts, const Card& card, bool isAwakened);  // without its frame
Picture FaceIn(const Picture& picture, const FacePlace& face, int size);       // the square around a face

}  // namespace tools::figures
