// The meshes of a stage, with their light.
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
        Vector3 at, along;
        float cone;  // degrees from `along`; the light ends at 1.6 times this angle
        float strength;
    };
    struct Glow {
        Vector3 at, normal;
        float area;
        Vector3 color;
        Shares shares;
    };
    bool IsHidden(Vector3 from, Vector3 to) const;

    shapes::Obstacles dull_;
    std::vector<Glow> glows_;
    std::vector<Lamp> lamps_;
    Color air_, ground_;
    std::vector<Vector3> directions_;  // over a hemisphere, cosine-weighted
};

// grain: the longest edge near the middle. origin: what becomes 0,0,0 in the mesh
LitMesh MakeLitMesh(const Stage& stage, const std::vector<shapes::Face>& faces, const StageLight& light, float grain, Vector3 origin = {});
LitMesh MakeReflection(const Stage& stage);  // of shining things, in the deck
LitMesh MakeHalos(const Stage& stage);
LitMesh MakePanel(const Stage& stage, const std::string& picture, bool isMirrored);  // isMirrored: makes the panel's reflection in the deck
LitMesh MakeScreen(const Stage& stage);
LitMesh MakeSeats(const Seats& seats);  // four corners: both ends of the first row, then both ends of the last one
LitMesh MakeBeam(const Beam& beam);     // a flat strip along -x

}  // namespace tools::stages
