// A small effect wherever the screen is touched.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra::Lumeth {

class TouchEffect : public SceneBehaviour {
    COMPONENT(TouchEffect, SceneBehaviour)
public:
    void OnStep() override;

private:
    Asset<SceneObject> irEffectBlueprint_;
};

}  // namespace Ovra::Lumeth
