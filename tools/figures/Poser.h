// Poses a figure by visible measures: positions of hips, hands and feet, directions of chest and head. All other joints are computed.
//
// Lengths are centimetres on a figure of the usual size, angles degrees. Sideways is toward the figure's right, or outward for
// what comes in pairs. A positive turn goes to her right, a tilt leans to her right, a lean goes forward.
#pragma once
#include <array>
#include <string_view>

#include "tools/figures/Skeleton.h"

namespace Figures {

namespace Dials {
enum : int {
    HipX, HipY, HipZ, HipTurn, HipTilt, HipLean,
    ChestTurn, ChestTilt, ChestLean,
    HeadTurn, HeadTilt, HeadNod,
    TravelX, TravelZ, TravelTurn,   // the whole figure walks away
    SeatY,                          // height of what she sits on; 0 while she stands
    Left,                           // the same dials for each side from here on
    HandOut = 0, HandUp, HandAhead, // from the middle between the shoulders
    PalmOut, PalmUp, PalmAhead, FingersOut, FingersUp, FingersAhead, Aim,  // directions; with aim 0 the hand follows its arm
    Elbow, Shoulder,                // turned outward; raised
    Index, Middle, Outer, Thumb, Spread,  // 0 straight .. 1 bent; fingers apart
    FootOut, FootAhead, FootUp, Toe, Heel, Knee,  // toes turned outward, heel raised, knee turned outward
    PerSide,
    Right = Left + PerSide,
    Count = Right + PerSide,
};
}  // namespace Dials

using PoseValues = std::array<float, Dials::Count>;

PoseValues Standing();           // relaxed, arms hanging
PoseValues Mirrored(const PoseValues& dials);
bool IsMirroredNegative(int dial);  // by its place in the middle part

// The middle of her head, told as her right hand is.
Vector3 HeadPlace(const PoseValues& dials);

Pose MakePose(const Skeleton& skeleton, const PoseValues& dials);

}  // namespace Figures
