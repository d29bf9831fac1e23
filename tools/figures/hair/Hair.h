// Builds an idol's hair and what she wears on her head:
//   Fringes    what hangs on the forehead and before the ears      BackHair   all other loose hair
//   Tails      tails, braids and buns                              Headwear   hats, ornaments and glasses      Crowns   for gowns
// They are made of Locks, which lie on a HairShape. Strands are painted on them.
#pragma once
#include "tools/figures/body/Face.h"
#include "tools/figures/form/Sway.h"
#include "tools/figures/hair/HairStyle.h"

namespace tools::figures {

struct Hair {
    Solid solid;
    std::vector<SwayChain> chains;
};

HairEdge FringeShadow(const HairStyle& style);  // for FaceCut::hairShadow

// Also adds the hair's swaying bones to the skeleton.
Hair MakeHair(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton);

}  // namespace tools::figures
