// All pictures of idols that the build makes. content/figures says what they show; `bundles` is the folder for the program's bundles.
#pragma once
#include <string>

#include "tools/figures/pictures/CardTexts.h"

namespace tools::figures {

// Several processes share the work of a step: this one makes every `of`th thing, beginning with the index `first`.
struct Batch {
    size_t first, of;
};

// The path of a file in a bundle, without ending. Most bundles have files of their own name.
inline std::string InBundle(const std::string& folder, const std::string& bundle, const std::string& file) {
    return folder + "/" + bundle + ".engine3d/" + file;
}
inline std::string InBundle(const std::string& folder, const std::string& name) { return InBundle(folder, name, name); }

// Cards.cpp
struct CardArt {
    Picture picture;
    FacePlace face;
};
CardArt PaintCard(const CardTexts& texts, const Card& card, bool isAwakened);  // without its frame
Picture FaceIn(const Picture& picture, const FacePlace& face, int size);       // the square around a face
void WriteCard(const CardTexts& texts, const Card& card, const std::string& bundles);
void WriteStanding(const CardTexts& texts, int idol, const std::string& bundles);  // "chara2d_001_CODE", for screens and stories

// FaceIcons.cpp: round pictures of all faces, for story logs and other lists
void WriteFaceIcons(const CardTexts& texts, const std::string& folder);

// The game server has a folder `pictures` of its own.

// Photos.cpp: pictures for blogs, help pages and the home's news, and banners for the game server. The file photos/LIST.txt lists them
void WritePhotos(const CardTexts& texts, const std::string& list, const std::string& pictures, const std::string& bundles);

// Posters.cpp: backdrops, mostly with idols in front of them, also for the game server
void WritePosters(const PictureTexts& texts, const std::string& pictures, const std::string& bundles);

// Stills.cpp: idols without background, in all costumes that they can get, for lives in 2D and for results; and five in their gowns, for the title
void WriteStills(const PictureTexts& texts, Batch batch, const std::string& bundles);
void WriteTroupe(const PictureTexts& texts, const std::string& folder);

// Wardrobe.cpp: icons of idols in all costumes that they can get, and larger pictures of those that a gasha may give
void WriteWardrobe(const PictureTexts& texts, Batch batch, const std::string& bundles);

// Plates.cpp: name plates and signatures, which gashas show with opened cards
void WritePlates(const std::string& texts, const std::vector<Idol>& idols, const std::string& bundles);

}  // namespace tools::figures
