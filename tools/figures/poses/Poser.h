// Poses a figure by visible measures: positions of hips, hands and feet, directions of chest and head. The joints between them are computed.
//
// Lengths are centimetres on a figure of the usual size, angles degrees. HipX and TravelX count toward the figure's right, dials with
// "Out" outward. A positive turn or tilt goes to her right, a positive lean or nod forward. Hips tilt the other way: a positive tilt raises
// the right hip, so that the hip above the standing leg is the higher one when HipX and HipTilt have the same sign.
#pragma once
#include <array>
#include <string_view>

#include "tools/figures/form/Skeleton.h"

namespace tools::figures {

namespace Dials {
// clang-format off
enum : int {
    HipX, HipY, HipZ, HipTurn, HipTilt, HipLean,
    ChestTurn, ChestTilt, ChestLean,
    HeadTurn, HeadTilt, HeadNod,
    TravelX, TravelZ, TravelTurn,                 // where the whole figure has walked, and how far it has turned
    SeatY,                                        // height of what she sits on; 0 while she stands
    Left,                                         // where the left side's dials begin. The numbers below are added to Left or Right
    HandOut = 0, HandUp, HandAhead,               // the hand's place, measured from the middle between the shoulders
    PalmOut, PalmUp, PalmAhead,                   // where the palm points
    FingersOut, FingersUp, FingersAhead,          // where the fingers point
    Aim,                                          // 0: palm and fingers follow the arm instead
    Resting,                                      // 1: the palm lies on the clothes of her trunk, at the place nearest to the hand's
    Elbow, WristBend, Shoulder,                   // elbow turned outward, how far the wrist may bend, shoulder raised, in degrees
    Index, Middle, Outer, Thumb, Spread,          // 0 straight .. 1 bent; Spread: how far the fingers are apart
    FootOut, FootAhead, FootUp, Toe, Heel, Knee,  // toes turned outward, heel raised, knee turned outward
    PerSide,
    Right = Left + PerSide,
    Count = Right + PerSide,
};
// clang-format on
constexpr int Sides[] = {Left, Right};
constexpr float SignOf(int side) { return Bones::SignOf(side == Right); }              // of x, outward on this side
constexpr int BoneOf(int left, int side) { return Bones::Side(left, side == Right); }  // the bone on this side that is like the left one
}  // namespace Dials

using PoseValues = std::array<float, Dials::Count>;
constexpr float Centimetre = 0.01f;
constexpr float PalmAway = 0.055f;   // metres from the wrist to the middle of the palm. The dials of an aimed hand are the place of the latter
constexpr float FingerTip = 0.016f;  // metres from a finger's last joint to its end

// Three dials, the first of which is HandOut, PalmOut or FingersOut of a side. x is outward.
constexpr Vector3 VectorAt(const PoseValues& dials, int first) { return {dials[first], dials[first + 1], dials[first + 2]}; }
constexpr void AddVector(PoseValues& dials, int first, Vector3 by) {
    dials[first] += by.x;
    dials[first + 1] += by.y;
    dials[first + 2] += by.z;
}

PoseValues Standing();  // relaxed, arms hanging
PoseValues Mirrored(const PoseValues& dials);
int MirroredDial(int dial);         // the same dial on the other side
bool IsMirroredNegative(int dial);  // whether Mirrored() changes the dial's sign

// How many centimetres a hand must move outward so that it neither touches the head nor hides the face. size: a factor for the head's size
float BesideHead(const PoseValues& dials, int side, float size = 1);

Pose MakePose(const Skeleton& skeleton, const PoseValues& dials);

}  // namespace tools::figures
