// Makes a copy of the sky dome that ends at the floor's far edge: vertices whose z is greater than the edge's get the edge's z.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra::Live {

class SkyGen : public SceneBehaviour {
    COMPONENT(SkyGen, SceneBehaviour)
public:
    Ref<SceneObject> sky, floor, Marker;

    void OnStart() override;
    void OnDestroyed() override;

private:
    Ref<SceneObject> sky2_;
};

}  // namespace Ovra::Live
