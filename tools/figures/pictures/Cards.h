// Paints the cards, and further pictures of single idols. content/figures/cards says what they show.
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

void WriteCard(const CardTexts& texts, const Card& card, const std::string& folder);
void WriteStanding(const CardTexts& texts, int idol, const std::string& folder);  // the bundles "chara2d_001_CODE", for screens and stories
void WriteProfiles(const CardTexts& texts, const std::string& folder);            // the three idols whom a new player meets first

}  // namespace tools::figures
