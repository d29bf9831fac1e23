// Hair out of locks: tapered, curved, each with its own body, flowing from the crown over the skull and then free.
#pragma once
#include <string>

#include "tools/figures/Face.h"
#include "tools/figures/Skeleton.h"

namespace Figures {

// Lengths in metres below the crown's height unless they say else. Angles in degrees, 0 ahead, toward the figure's left
// below 0.
struct HairStyle {
    Color color, tip, light;      // at the roots, at the ends, the band of light
    std::string fringe = "straight";   // straight, parted, swept, curtain, blunt, short
    float fringeLength = 1;
    float side = 0.05f;           // how far the locks beside the face reach below the chin
    float sideWidth = 1;
    float back = 0.02f;           // how far the hair behind reaches below the chin
    float volume = 1, wave = 0, flick = 0;  // flick: ends turn out, below 0 in
    std::string tails;            // none, twin, low-twin, pony, side-pony, braids, braid, buns, half-up, drills
    float tailLength = 0.35f, tailWidth = 1, tailWave = 0.3f;
    int strays = 0;               // single hairs that stand up
    Color ribbon{0, 0, 0, 0};     // ties tails; clear: none
    std::string ornament;         // band, clip, flower, ribbon, star, glasses ...
    Color ornamentColor{1, 1, 1, 1};
};

// A chain of bones that swings.
struct SwayChain {
    std::vector<int> bones;
    float stiff = 0.02f, drag = 0.3f, radius = 0.02f;
};

struct Hair {
    Solid solid;                  // material 0 hair, 1 ornaments
    std::vector<SwayChain> chains;
};

// Adds the bones of what swings to the skeleton.
Hair MakeHair(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton);

}  // namespace Figures
