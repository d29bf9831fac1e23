// Keeps an element of a canvas turned toward the camera that draws it.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"

namespace Ovra::Live {

class BillboardForSprite : public SceneBehaviour, public DrawnHook {
    COMPONENT(BillboardForSprite, SceneBehaviour)
public:
    float zrot = 0;  // degrees

    void BeforeDrawnBy(Camera& camera) override;
};

}  // namespace Ovra::Live
