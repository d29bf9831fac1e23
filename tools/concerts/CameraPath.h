// The path of the camera through one shot.
#pragma once
#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "tools/concerts/Stagecraft.h"

namespace tools::concerts {

struct CameraPlace {
    Vector3 at, aim;
    float roll = 0, lens = 35;
};

using Group = std::vector<int>;  // of dancers, from 0 on

class CameraPath {
public:
    // Meanwhile, the dancers go from one formation to another, or stay if both are the same. shown: whom the camera shows; empty for all.
    // isMirrored: left and right are exchanged.
    CameraPath(const Shot& shot, const Formation& from, const Formation& to, Group shown, bool isMirrored);

    // share: how much of the shot's time has passed, 0 to 1
    CameraPlace At(float share) const;

    // The dancers' places. Those whom the shot doesn't show wait behind the camera if they would disturb it for more than half of the time: only a
    // part of them would be seen, or they would look larger than those shown. When the camera looks up from far below, all others wait there,
    // unless it shows the first dancer. If Shot::follow is set, nobody does.
    Places PlacesAt(float share) const;

    // The first fault that viewers would mind, such as a camera that runs into a dancer, or somebody who hides the dancer shown.
    // "" if there is none. isAlone: the others have left the stage.
    std::string Fault(bool isAlone) const;

    bool SuitsScreen() const;  // whether the big screen can show the stage: the first dancer is alone between her two pictures

private:
    Places Standing(float share) const;  // as in the formations
    Vector3 Middle(float share) const;   // what the camera moves around
    bool Shows(int dancer) const { return shown_.empty() || std::ranges::find(shown_, dancer) != shown_.end(); }
    bool Disturbs(int dancer) const;
    int HiderOf(int dancer, const Places& standing, Vector3 camera) const;
    // In how many samples the edge cuts a dancer, somebody hides her, she looks like a child, and she looks out from behind the one shown.
    struct Counts {
        int cut = 0, hidden = 0, small = 0, looksOut = 0;
    };
    std::string FaultOf(int dancer, float share, Counts& counts) const;

    const Shot& shot_;
    const Formation &from_, &to_;
    Group shown_;
    float side_;
};

}  // namespace tools::concerts
