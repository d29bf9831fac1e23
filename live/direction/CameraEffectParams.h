// What the lens does at each distance class: near, half length, far. Filled in with the stage's cameras.
#pragma once
#include <string>
#include <vector>

#include "engine/core/SceneBehaviour.h"

namespace Ovra::Live {

struct CameraEffectParam {
    RECORD(CameraEffectParam)
    std::string label;
    bool dof_on = false, softDof = false;
    std::vector<float> depth;  // metres in focus, for each level of the effect
    bool flare_on = false;
    float flare_angle = 0, flare_width = 0;  // degrees
    Color flare_col{1, 1, 1, 1};
};

class CameraEffectParams : public SceneBehaviour {
    COMPONENT(CameraEffectParams, SceneBehaviour)
public:
    std::vector<CameraEffectParam> param;
};

}  // namespace Ovra::Live
