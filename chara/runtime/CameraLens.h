// The lens that a camera's motion moves, on rigs whose camera is placed by somebody else.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class CameraLens : public SceneBehaviour {
    COMPONENT(CameraLens, SceneBehaviour)
public:
    float focalLength = 35;  // millimetres
    float FieldOfView() const;  // vertical, in degrees
};

}  // namespace Ovra
