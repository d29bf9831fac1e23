// The lens of an animated camera.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra::Live {

class CamLookAt : public SceneBehaviour {
    COMPONENT(CamLookAt, SceneBehaviour)
public:
    // Both are moved by the camera's clip.
    float focalLength = 35;  // millimetres
    float camCut = 0;
};

}  // namespace Ovra::Live
