// Gives its object the rotation of each camera that draws it, so that it is always seen from the front.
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
