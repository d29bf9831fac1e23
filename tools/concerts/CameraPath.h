// The way of the camera through one shot.
#pragma once
#include <optional>
#include <string>

#include "tools/concerts/Stagecraft.h"

namespace concerts {

struct CameraPlace {
    Vector3 at, aim;
    float roll = 0, lens = 35;
};

class CameraPath {
public:
    // Of a dancer, from 0, or of all (-1). Mirrored: from the other side.
    CameraPath(const Shot& shot, const Formation& formation, int dancer, bool isMirrored);

    CameraPlace At(float share) const;  // of the shot's time

    // Where they stand meanwhile: of whom a shot of one would mostly show an arm or half a face, she waits behind the camera.
    std::array<Vector3, Dancers> Places() const;

    // What a viewer would mind: the camera comes too near to a dancer, is in the scenery, somebody stands before whom it
    // shows, or right behind, or half a face looks in at the edge of a picture of all. None when all is well.
    // Alone: the others have left the stage.
    std::optional<std::string> Fault(bool isAlone = false) const;

    bool SuitsScreen() const;  // whenever the big screen is in sight, a figure's head is, too, and near enough to have a face

private:
    bool LooksOut(int other, Vector3 camera) const;
    bool IsHalved(int dancer, const CameraPlace& place) const;

    const Shot& shot_;
    const Formation& formation_;
    int dancer_;
    float side_;
    Vector3 middle_;
};

}  // namespace concerts
