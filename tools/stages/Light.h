// Lights the surfaces of a stage before it is packed: what of its own glow, of the air and of each source reaches every corner.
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
    Vector3 own;    // from what doesn't change
    Shares shares;  // of the sources
};

class Room {
public:
    Room(const Faces& faces, std::vector<Lamp> lamps, Color air, Color ground);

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
    std::vector<Vector3> looks_;  // over the half room above, evenly by what they bring
};

}  // namespace stages
