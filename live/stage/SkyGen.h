// A sky dome that ends at the floor: vertices behind the floor's far edge are removed from its copy of the mesh.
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
