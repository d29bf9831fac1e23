// The focal length that a clip animates. The code that moves the camera reads it from here.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class CameraLens : public SceneBehaviour {
    COMPONENT(CameraLens, SceneBehaviour)
public:
    float focalLength = 35;     // millimetres
    float FieldOfView() const;  // vertical, in degrees
};

}  // namespace Ovra
