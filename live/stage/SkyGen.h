// A sky that ends where the floor does: its copy of the sky keeps no corner behind the floor's far edge.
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
