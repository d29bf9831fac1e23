// Computes the light on the surfaces of a stage before it is packed: for each vertex its own glow, the light of the air and the
// share of each light source.
#pragma once
#include <vector>

#include "tools/light/Obstacles.h"
#include "tools/stages/Shape.h"

namespace stages {

struct Lamp {
    Source source;
    Vector3 at, along;  // along: unit length
    float cone = 20;    // degrees from its middle
    float strength = 1;
};

struct Lit {
    Vector3 own;    // the light that never changes
    Shares shares;  // of the sources
};

class StageLight {
public:
    StageLight(const Faces& faces, std::vector<Lamp> lamps, Color air, Color ground);

    Lit LightAt(Vector3 at, Vector3 normal) const;

private:
    struct Glow {
        Vector3 at, normal;
        float area;
        Vector3 color;
        Shares shares;
    };
    bool IsHidden(Vector3 from, Vector3 to) const;

    light::Obstacles dull_;
    std::vector<Glow> glows_;
    std::vector<Lamp> lamps_;
    Color air_, ground_;
    std::vector<Vector3> looks_;  // directions over the hemisphere above, distributed by their effect
};

}  // namespace stages
