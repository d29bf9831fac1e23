// The shapes of skirts: at each angle from the front, how long they are and how far they stand out. Angles are in radians, lengths in metres.
#pragma once
#include <functional>
#include <vector>

#include "tools/figures/form/Solid.h"
#include "tools/figures/form/Sway.h"

namespace tools::figures {

// The horizontal direction at this angle.
inline Vector3 OutwardAt(float angle) { return {std::sin(angle), 0, std::cos(angle)}; }

// The folds of a skirt. Soft ones have round backs with narrow valleys between them, and no two are alike. All skirts with the same number of
// folds have them at the same places, so that they fit into each other.
struct Pleats {
    int count = 0;
    bool isSharp = false;

    float Valley(float angle) const;                   // 1 at the bottom of a fold, 0 on its back
    float Notch(float angle) const;                    // 1 between two petals, 0 at the tip of each
    float Wave(float angle) const;                     // how far the cloth stands out there: -1 .. 0.35
    std::vector<float> Corners(bool arePetals) const;  // the angles at which a skirt has corners
    bool operator==(const Pleats&) const = default;

private:
    float Phase(float angle) const;
    float Uneven(float angle) const;
};

struct SkirtShape {
    float high, length, flare, bell, depth, points, open, below, slant, aside;  // the options of the piece "skirt"
    Pleats folds;
    float reach;                                         // the length over which it bends down
    std::function<float(float angle, float y)> clothed;  // the radius of the clothes below it

    float WholeAt(float angle) const;  // its length without cuts and petals
    float LengthAt(float angle) const;
    float HemAt(float angle) const { return high - LengthAt(angle); }
    float DownAt(float angle, float y) const;  // 0 at the top .. 1 at the hem
    float RadiusAt(float angle, float y) const;
    float RadiusAt(float angle, float y, float wave) const;  // wave: how far a fold stands out there
};

// Below the hips, skirts become as much narrower on slight figures, and wider on full ones, as they do at the hips.
void WidenSkirt(Vertex& v);

// The skirts of an outfit. Those added later lie over the others.
struct SkirtLayers {
    std::vector<SkirtShape> shapes;
    std::vector<SwayChain> chains;  // the bones by which all of them swing, in a ring; they lie on the first skirt

    void HangChains(const SkirtShape& first, Skeleton& skeleton);  // adds the chains; first: the lowest skirt
    Weights Swinging(Vector3 at) const;                            // the bone weights of a skirt there, also for what lies on it
    float FrontHem() const;                                        // how high the longest one ends in front; 1: there is none
    float RadiusAt(float angle, float y, float gap = 0) const;     // of the outermost skirt; 0: there is none
    // A point on a new skirt, outside of those below it.
    Vector3 PointOver(const SkirtShape& shape, float angle, float y, float radius) const;

private:
    SkirtShape hung_{};  // the first skirt
};

}  // namespace tools::figures
