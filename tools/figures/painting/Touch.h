// Where the hands of a posed figure are, and how near they are to what is around them.
#pragma once
#include <array>
#include <vector>

#include "tools/figures/painting/PosedFigure.h"

namespace tools::figures {

constexpr std::array FingerRadii{0.0055f, 0.0050f, 0.0045f};  // along each of a finger's three bones, in metres

// A part of a hand.
struct HandBall {
    Vector3 at;
    float radius;
};

// An arm's joints, and its hand as balls along the bones.
struct HandShape {
    Vector3 shoulder, elbow, wrist, middle;  // middle: of the palm
    Vector3 fingers, palm, thumb;            // where they point
    std::vector<HandBall> balls;

    HandShape(const PosedFigure& figure, int side);  // side: 0 is left

private:
    void AddBalls(Vector3 from, Vector3 to, float radius);
};

using Patches = std::vector<const Patch*>;

struct Contact {
    float distance = 1;  // from the surface; below 0 inside
    const Patch* patch = nullptr;
    Vector3 at;  // on the surface
};
Patches Near(Vector3 at, float reach, const Patches& patches);
Patches Around(const HandShape& hand, const Patches& patches);  // those that it can touch
Contact NearestTo(const Patches& patches, Vector3 at);
bool IsBetween(const Patches& patches, Vector3 from, Vector3 to);

// Tells whether parts of a hand are inside something closed. Leaves and petals, which are open, are never around a place on all sides.
class Enclosure {
public:
    Enclosure(const HandShape& hand, const Patches& patches);
    bool IsAround(Vector3 at, int missing) const;  // at: in the hand; missing: how many sides may be open

private:
    std::array<Patches, 6> crossed_;  // for each side, the patches that a line from the hand can cross: the others would take most of the time
};

// Moves free hands until they neither sink into what they touch nor hover above what they should lie on.
PoseValues Settled(PosedFigure& figure, const Skeleton& skeleton, const PoseValues& dials);

}  // namespace tools::figures
