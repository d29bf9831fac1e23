// The skeleton that all figures share, at rest: arms slanting down, palms toward the body, looking along +z.
//
// Along limbs and the spine a bone's x points to the next joint. Elbows, knees and fingers bend about z: forward, toward
// the back of the leg is minus, toward the palm. The head's -x looks ahead and its z points up.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Maths.h"

namespace Figures {

struct Bone {
    std::string name;
    int parent = -1;
    Vector3 at;       // at rest, in the figure's space
    Quaternion turn;
};

// Sides come in pairs, left before right.
namespace Bones {
enum : int {
    Position, ScalePoint, Root, Base, Mune1, Mune2, Kubi, Atama, Koshi,
    SakotsuL, KataL, UdeL, TeL, SakotsuR, KataR, UdeR, TeR,
    MomoL, HizaL, AshiL, TsumasakiL, MomoR, HizaR, AshiR, TsumasakiR,
    FingersL,                   // thumb, index, middle, then the root of the outer two, ring, little; each tip last
    FingersR = FingersL + 16,
    Helpers = FingersR + 16,    // those that follow others
};
constexpr int Side(int left, int side) { return side == 0 ? left : left < MomoL ? left + SakotsuR - SakotsuL : left + MomoR - MomoL; }
}  // namespace Bones

// Of the body that stands, in metres.
namespace Heights {
constexpr float Chest = 1.165f, Shoulders = 1.235f, Neck = 1.262f;
}

struct Pose {
    std::vector<Quaternion> turns;  // local
    std::vector<Vector3> moves;     // local positions
};

class Skeleton {
public:
    static const Skeleton& Standard();

    std::vector<Bone> bones;

    int Find(std::string_view name) const;  // also by the part before "__"; -1 when there is none
    int Add(std::string name, int parent, Vector3 at, Vector3 ahead, Vector3 hint = {0, 0, 1});  // x ahead, y near the hint
    std::string PathOf(int bone, int below = -1) const;  // names from the first below that bone on

    Pose Rest() const;
    Quaternion LocalTurn(int bone) const;
    Vector3 LocalAt(int bone) const;
    // Sets the helpers, as their names tell.
    void Follow(Pose& pose) const;
    std::vector<Matrix> ToWorld(const Pose& pose, const Matrix& root = {}) const;
    std::vector<Matrix> Binds() const;  // from the figure's space to each bone's
};

// x along the first, y as near to the second as that allows.
Quaternion Frame(Vector3 x, Vector3 y);

}  // namespace Figures
