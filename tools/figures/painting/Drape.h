// The cloth of a skirt in pictures: a net around the hips that hangs over the legs. Running games have only the swaying bones.
#pragma once
#include <vector>

#include "tools/figures/form/Sway.h"

namespace tools::figures {

class Drape {
public:
    Drape(const Skeleton& skeleton, const std::vector<SwayChain>& skirt);
    // Lets the cloth fall, or lays it over the lap of who sits. worlds, binds: of the skeleton's bones
    void Fall(const std::vector<Matrix>& worlds, const std::vector<Matrix>& binds);
    bool IsHung() const { return !moves_.empty(); }
    bool IsOnLap() const { return isOnLap_; }  // she sits
    Matrix MoveOf(Vector3 at) const;           // how the cloth at this place of the resting figure has moved

private:
    struct NetPoint {
        float column = 0, row = 0;
        Vector3 at;
    };
    NetPoint NearestTo(Vector3 at) const;

    std::vector<SwayChain> panels_;
    std::vector<int> bones_;      // those on which the cloth depends
    std::vector<Matrix> places_;  // where these bones were when it fell
    std::vector<Vector3> rest_;   // the net's points on the resting figure
    std::vector<Matrix> toRest_;  // the inverse of the frame of each point there
    std::vector<Matrix> moves_;   // how each has moved
    bool isOnLap_ = false;
};

}  // namespace tools::figures
