// Builds an idol's hair from locks, and puts on it what she wears. HairParts.h tells where each part is made.
#pragma once
#include "tools/figures/body/Face.h"
#include "tools/figures/form/Sway.h"
#include "tools/shared/Details.h"

namespace tools::figures {

struct Fringe;
struct HairCut;
struct TailKind;
struct HeadwearKind;
struct Crown;
struct Shine;

struct HairStyle {
    int seed = 0;      // lets idols differ in the details
    Color color, tip;  // color: at the roots; tip: at the ends
    const Shine* shine = nullptr;
    Color shineColor{1, 1, 1, 0};  // of the light on it; if it is transparent, light has the hair's own hue
    const Fringe* fringe = nullptr;
    const HairCut* cut = nullptr;
    const TailKind* tails = nullptr;
    const HeadwearKind* ornament = nullptr;
    bool isMirrored = false;                // parting, side tail and ornaments are on her other side
    float side = 0.05f;                     // how far the locks beside the face reach below the chin, in metres
    float back = 0.02f;                     // the same for the hair at the back of the head
    float volume = 1, wave = 0, flick = 0;  // flick: above 0 the ends turn out, below 0 they turn in
    float tailLength = 0.35f, tailWidth = 1;
    float high = 0;  // how much higher than usual tails and buns are tied, in degrees around the head
    int strays = 0;  // how many thin locks stand up on the head
    bool tufts = false, sprout = false;
    Color ribbon{0, 0, 0, 0};  // colour of the ties and bows of tails; if it is transparent, ties have ornamentColor
    Color ornamentColor{1, 1, 1, 1};
    Color own{1, 1, 1, 1};  // the idol's colour
    const Crown* crown = nullptr;

    // What depends on her costume, and on how near she is seen.
    bool hasRose = false, hasCrown = false;  // with SR and with SSR costumes
    float coarse = 0.0010f;                  // how far locks may miss their curves, in metres

    const Color& TieColor() const { return ribbon.a > 0 ? ribbon : ornamentColor; }
};

HairStyle ReadHairStyle(const Details& text, std::string_view gown, int seed, const Color& own);
HairEdge FringeShadow(const HairStyle& style);  // for FaceCut::hairShadow

struct Hair {
    Solid solid;
    std::vector<SwayChain> chains;
};
// Also adds the hair's swaying bones to the skeleton.
Hair MakeHair(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton);

}  // namespace tools::figures
