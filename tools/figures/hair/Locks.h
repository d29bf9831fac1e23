// Locks are long, curved solids, of which hair is made.
#pragma once
#include "tools/figures/hair/HairShape.h"
#include "tools/figures/hair/Strands.h"

namespace tools::figures {

struct Lock {
    std::vector<Vector3> path;  // from the root to the tip
    float width = 0.03f, thickness = 0.010f;
    // Along the path, as shares of its width.
    Curve widths{{0, 0.25f}, {0.35f, 0.85f}, {0.65f, 1}, {1, 0.03f}};
    bool isRound = false;  // like a cord; else its inner side is flat
    // Above 0: how many lie around a round lock, which is then as thick as it is wide.
    int strands = 0;
    float bend = 4;  // how much it bends around what it lies on: half of 1 / radius
    // The outer side faces away from the nearest point of `axis`, or from the point `around`. If neither is set, it faces away from a
    // vertical line below the head's middle.
    std::vector<Vector3> axis;
    std::optional<Vector3> around;
    float ahead = 0;  // turns the outer side to the front

    float line = 1;          // scales the width of its outline
    float lineFrom = 0.15f;  // the share of the path at which the outline begins to widen
    float tone = 1;          // scales its colour: see Toned()
    float ends = 1;          // 0..1: how far the colour at its end changes to HairStyle::tip
    float shape = 0.5f;      // 0: light shows the form of all hair; 1: that of this lock
    float shine = -1;        // the share of the path at which a band of light lies; below 0: where it surrounds the head

    std::vector<int> chain, other;         // swaying bones
    float others = 0;                      // how much the other chain moves it, 0..1
    float swingFrom = 0.35f, swingTo = 1;  // shares of the path at which the chains begin and end
};

// Hair that lies deeper is darker, and more of its own hue. tone: 1 or more on top
Color Toned(const Color& color, float tone);

// The weights of a vertex on a chain of swaying bones. share: its place along the chain; below 0, it doesn't sway
Weights Swinging(const std::vector<int>& chain, float share);

// Collects an idol's hair: locks, other surfaces, and what lies on them. Functions such as AddFringe each add a part.
class HairMaker {
public:
    HairMaker(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton) : shape(style, cut), skeleton_(skeleton) {}

    const HairShape shape;
    const HairStyle& style = shape.style;
    Solid solid;
    std::vector<SwayChain> chains;
    int locks = 0;  // how many were put

    // Adds swaying bones along the part of a path that begins at the share `from`. radius: how far the path stays away from the body
    std::vector<int> Chain(const std::string& name, const std::vector<Vector3>& path, float from, int count, float stiff, float radius = 0.018f);
    void Put(const Lock& lock);
    // Adds a surface, and turns it over if it doesn't face where its normals point.
    void PutFacing(Solid surface);

private:
    Skeleton& skeleton_;
};

}  // namespace tools::figures
