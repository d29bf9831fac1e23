// Computes the light on a stage: from lamps, from surfaces that shine, and from all around.
#pragma once
#include "tools/shapes/Obstacles.h"
#include "tools/stages/Stage.h"

namespace tools::stages {

struct Lit {
    Vector3 own;  // the light that never changes
    Shares shares;
};

class StageLight {
public:
    explicit StageLight(const Stage& stage);

    Lit LightAt(Vector3 at, Vector3 normal) const;

private:
    struct Lamp {
        Source source;
        Vector3 at, direction;
        float cone;  // degrees from `direction`; the light ends at 1.6 times this angle
        float strength;
    };
    struct Glow {
        Vector3 at, normal;
        float area;
        Vector3 color;
        Shares shares;
    };

    shapes::Obstacles dull_;
    std::vector<Glow> glows_;
    std::vector<Lamp> lamps_;
    Color air_, ground_;
};

}  // namespace tools::stages
