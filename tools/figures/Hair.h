// Builds hair from locks: tapered, curved solids that follow the skull and then hang free.
#pragma once
#include <string>

#include "tools/figures/Face.h"
#include "tools/figures/Skeleton.h"

namespace Figures {

struct HairStyle {
    Color color, tip;             // at the roots, at the ends
    std::string fringe = "straight";   // straight, center, parted, swept, curtain, blunt, short
    std::string cut;              // hime: the locks beside the face end at the cheeks, straight
    bool isMirrored = false;      // parting and side tails on her other side
    float side = 0.05f;           // metres that the locks beside the face reach below the chin
    float back = 0.02f;           // the same for the hair behind
    float volume = 1, wave = 0, flick = 0;  // flick: the ends turn out; below 0 in
    std::string tails;            // twin, low-twin, pony, low-pony, side-pony, braids, braid, side-braid, buns, bun, drills, half-up
    float tailLength = 0.35f, tailWidth = 1;
    int strays = 0;               // single hairs that stand up
    bool tufts = false, sprout = false;
    Color ribbon{0, 0, 0, 0};     // ties tails; clear: none
    std::string ornament;         // band, clip, flower, star, leaf, beret, hat, glasses, bandana
    Color ornamentColor{1, 1, 1, 1};
    std::string festive;          // the ornament of a great costume, on the other side: rose, tiara, circlet, sunburst
    Color festiveColor{1, 1, 1, 1};
};

// A chain of swaying bones; the last one only marks its end.
struct SwayChain {
    std::vector<int> bones;
    float stiff = 0.002f, drag = 0.16f, radius = 0.018f;
};

enum HairMaterial { Strands, Ornaments };
struct Hair {
    Solid solid;
    std::vector<SwayChain> chains;
};

// Adds the swaying bones to the skeleton.
Hair MakeHair(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton);

}  // namespace Figures
