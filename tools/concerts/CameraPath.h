// The path of the camera through one shot.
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
    // dancer: index of the one shown, or -1 for all. Mirrored: from the other side.
    CameraPath(const Shot& shot, const Formation& formation, int dancer, bool isMirrored);

    CameraPlace At(float share) const;  // share: of the shot's time, 0 to 1

    // The dancers' places during the shot. In a shot of one dancer, others of whom only an arm or half a face would be seen wait
    // behind the camera.
    std::array<Vector3, Dancers> Places() const;

    // Checks the shot for what viewers would mind: the camera is too near to a dancer or inside the scenery; somebody stands
    // before or right behind the dancer shown; half a face is visible at the edge of a picture of all. None if all is well.
    // isAlone: the others have left the stage.
    std::optional<std::string> Fault(bool isAlone = false) const;

    bool SuitsScreen() const;  // whenever the big screen is visible, so is a dancer's head, near enough to recognise her face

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
