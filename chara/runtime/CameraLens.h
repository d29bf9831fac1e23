// The lens value that a camera's clip changes. Used by rigs whose camera is moved by other code.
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
