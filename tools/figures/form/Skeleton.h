// The skeleton that all figures share, at rest: arms slanting down, palms toward the body, looking along +z.
//
// In limbs and spine, a bone's x axis points to the next joint. Joints bend about z: elbows forward and fingers toward the palm
// with positive angles, knees backward with negative ones. The head's -x looks ahead and its z points up.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "tools/shared/UnitVector.h"

namespace tools::figures {

struct Bone {
    std::string name;
    int parent = -1;
    Vector3 at;  // at rest, in the figure's space
    Quaternion turn;
};

// Numbers of bones. The left arm comes before the right one; the same goes for legs and hands. Files call the bones
//   MUNE1 waist       KUBI  neck    SAKOTSU_L/_R collar      UDE_L/_R  forearm    MOMO_L/_R thigh   ASHI_L/_R      foot
//   MUNE2 chest       ATAMA head    KATA_L/_R    upper arm   TE_L/_R   hand       HIZA_L/_R shin    TSUMASAKI_L/_R toes
//   KOSHI hips
namespace Bones {
enum : int {
    Position,
    ScalePoint,
    Root,
    Base,
    Waist,
    Chest,
    Neck,
    Head,
    Hips,
    CollarL,
    UpperArmL,
    ForearmL,
    HandL,
    CollarR,
    UpperArmR,
    ForearmR,
    HandR,
    ThighL,
    ShinL,
    FootL,
    ToesL,
    ThighR,
    ShinR,
    FootR,
    ToesR,
    FingersL,  // see Fingers
    FingersR = FingersL + 16,
    Helpers = FingersR + 16,  // bones that follow others: see Skeleton::Follow
};
// Added to FingersL or FingersR: the first of each finger's 3 bones, and the bone in the palm that moves the last two fingers.
enum Fingers : int { Thumb, Index = 3, Middle = 6, InPalm = 9, Ring, Little = 13 };

// Functions that make both sides of a figure call the left one 0 and the right one 1.
constexpr int Side(int left, int side) {
    return side == 0 ? left : left < ThighL ? left + CollarR - CollarL : left < FingersL ? left + ThighR - ThighL : left + FingersR - FingersL;
}
// The direction in which a palm faces. thumb, fingers: those in which they point, at right angles
inline Vector3 PalmOf(int side, Vector3 thumb, Vector3 fingers) { return side ? Maths::Cross(thumb, fingers) : Maths::Cross(fingers, thumb); }
constexpr float SignOf(int side) { return side == 0 ? -1.0f : 1.0f; }      // of x
inline std::string SuffixOf(int side) { return side == 0 ? "_L" : "_R"; }  // of the bones' names
}  // namespace Bones

// Heights of parts of a standing figure, in metres above the floor.
namespace Heights {
constexpr float Knee = 0.47f, Hip = 0.862f, Waist = 1.0f, Armpit = 1.13f, Chest = 1.165f, Nape = 1.225f, Shoulders = 1.235f, Neck = 1.262f;
constexpr float Head = 1.334f;  // where it turns on the neck
constexpr float Sunk = 0.008f;  // models have longer necks: figures have their heads lower by this
}  // namespace Heights

// Where clothes expect the neck: how far its middle is ahead of the figure's, and how thick it is.
constexpr float NeckMiddle = -0.022f, NeckRadius = 0.041f;

// The joints of an arm, in metres from the shoulder.
namespace ArmJoints {
constexpr float Elbow = 0.210f, Wrist = 0.398f;
}

struct Pose {
    std::vector<Quaternion> turns;  // local rotations
    std::vector<Vector3> moves;     // local positions
};

class Skeleton {
public:
    static const Skeleton& Standard();

    std::vector<Bone> bones;

    int Find(std::string_view name) const;  // finds a bone by its whole name or the part before "__"; -1: there is none
    int Add(std::string name, int parent, Vector3 at, Vector3 ahead, Vector3 hint = {0, 0, 1});  // x axis along `ahead`, y near `hint`
    std::string PathOf(int bone, int below = -1) const;  // "PARENT/BONE", from the root or from the first bone under `below`

    Pose Rest() const;
    Quaternion LocalTurn(int bone) const;
    Vector3 LocalAt(int bone) const;
    // Turns the helper bones. The part of their names after "__" says how they follow other bones, and by how many percent.
    void Follow(Pose& pose) const;
    std::vector<Matrix> ToWorld(const Pose& pose, const Matrix& root = {}) const;
    std::vector<Matrix> Binds() const;  // the matrices from the figure's space to each bone's
};

// The rotation whose x axis points along the first vector, and its y axis as near to the second as possible.
Quaternion Frame(Vector3 x, Vector3 y);

}  // namespace tools::figures
