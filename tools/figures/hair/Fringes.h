// The hair around the face: fringes, and the locks before the ears.
#pragma once
#include "tools/figures/hair/Locks.h"

namespace tools::figures {

// A lock of the fringe as seen from the front, in millimetres: x to her right, high above the chin.
struct Strand {
    float from;            // x at the hairline
    float x, high, width;  // x, high: of the tip
    float late = 1.8f;     // above 1, it falls straight and then turns aside; below 1, it is combed aside from the start
};

struct Fringe {
    std::string_view name;          // in idols.json
    std::optional<float> parting;   // its direction, in degrees to her right
    std::vector<Strand> strands;    // later ones lie on top
    enum Ends { Pointed, Wild, Blunt } ends = Pointed;  // blunt: cut off straight
};
extern const std::vector<Fringe> Fringes;

void AddFringe(HairMaker& hair);
void AddSides(HairMaker& hair);  // the locks before the ears

}  // namespace tools::figures
