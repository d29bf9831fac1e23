// Lens effects of a live's cameras for each distance class: 0 near, 1 middle, 2 far. They are set in live_3d.scene.json.
#pragma once
#include <string>
#include <vector>

#include "engine/core/SceneBehaviour.h"

namespace Ovra::Live {

struct CameraEffectParam {
    RECORD(CameraEffectParam)
    std::string label;
    bool dof_on = false, softDof = false;
    std::vector<float> depth;  // metres, as in DofLx::depths
    bool flare_on = false;
    float flare_angle = 0, flare_width = 0;  // angle in degrees
    Color flare_col{1, 1, 1, 1};
};

class CameraEffectParams : public SceneBehaviour {
    COMPONENT(CameraEffectParams, SceneBehaviour)
public:
    std::vector<CameraEffectParam> param;
};

}  // namespace Ovra::Live
