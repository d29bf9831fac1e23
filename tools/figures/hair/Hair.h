// Builds hair from locks, which are long, curved solids, and puts ornaments on it.
#pragma once
#include <string>

#include "tools/figures/body/Face.h"
#include "tools/figures/form/Skeleton.h"
#include "tools/figures/form/Sway.h"

namespace tools::figures {

struct HairStyle {
    int seed = 0;                 // lets idols differ in the details
    Color color, tip;             // color: at the roots; tip: at the ends
    std::string fringe = "straight";   // see FringeOf in Hair.cpp
    // bob: a smooth round mass; curls: the ends are wound; hime: straight ends, and side locks that only reach the cheeks; layered: short
    // locks over long ones; slant: shorter at the nape
    std::string cut;
    bool isMirrored = false;      // parting, side tail and ornaments are on her other side
    float side = 0.05f;           // how far the locks beside the face reach below the chin, in metres
    float back = 0.02f;           // the same for the hair at the back of the head
    float volume = 1, wave = 0, flick = 0;  // flick: above 0 the ends turn out, below 0 they turn in
    std::string tails;            // twin, low-twin, pony, low-pony, side-pony, braids, braid, side-braid, loops, buns, bun, drills, half-up
    float tailLength = 0.35f, tailWidth = 1;
    float high = 0;               // how much higher than usual tails and buns are tied, in degrees around the head
    int strays = 0;               // how many thin locks stand up on the head
    bool tufts = false, sprout = false;
    Color ribbon{0, 0, 0, 0};     // colour of the ties and bows of tails; if it is transparent, ties have ornamentColor
    std::string ornament;         // band, clip, flower, star, leaf, beret, hat, glasses, bandana
    Color ornamentColor{1, 1, 1, 1};
    std::string festive;          // the ornament that goes with "sr" and "ss" costumes: rose, or the name of a gown, which has a crown
    Color festiveColor{1, 1, 1, 1};
    float coarse = 0.00065f;       // how far locks may miss their curves, in metres
};

enum HairMaterial { Strands, Ornaments, Metal };
struct Hair {
    Solid solid;
    std::vector<SwayChain> chains;
};

HairEdge FringeShadow(const HairStyle& style);  // for FaceCut::hairShadow

// Also adds the hair's swaying bones to the skeleton.
Hair MakeHair(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton);

}  // namespace tools::figures
