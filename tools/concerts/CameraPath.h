// The path of the camera through one shot.
#pragma once
#include <optional>
#include <string>

#include "tools/concerts/Stagecraft.h"

namespace tools::concerts {

struct CameraPlace {
    Vector3 at, aim;
    float roll = 0, lens = 35;
};

class CameraPath {
public:
    // Meanwhile, the dancers go from one formation to another, or stay if both are the same. dancer: index of the one shown, or -1 for all.
    // isMirrored: left and right are exchanged.
    CameraPath(const Shot& shot, const Formation& from, const Formation& to, int dancer, bool isMirrored);

    CameraPlace At(float share) const;  // share: how much of the shot's time has passed, 0 to 1

    // The dancers' places. In a shot of one dancer, each of the others waits behind the camera if, for more than half of the time, the
    // picture's edge would cut through her, or she would look out from behind the one shown. If Shot::follow is set, all keep their places.
    std::array<Vector3, Dancers> Places(float share) const;

    // The first fault that viewers would mind, such as a camera that runs into a dancer, or somebody who hides the dancer shown.
    // isAlone: the others have left the stage.
    std::optional<std::string> Fault(bool isAlone = false) const;

    bool SuitsScreen() const;  // whether the big screen can show the stage in this shot: no head is cut off there, faces are recognisable

private:
    std::array<Vector3, Dancers> Standing(float share) const;
    Vector3 Middle(float share) const;  // what the camera moves around
    bool IsHalved(Vector3 dancer, const CameraPlace& place) const;

    const Shot& shot_;
    const Formation &from_, &to_;
    int dancer_;
    float side_;
};

}  // namespace tools::concerts
