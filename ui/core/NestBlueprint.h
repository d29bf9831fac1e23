// Interface parts that are stored as templates of their own and used inside others, and the asset that lists them.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class NestBlueprintSceneBehaviour : public SceneBehaviour {
    COMPONENT(NestBlueprintSceneBehaviour, SceneBehaviour)
protected:
    NestBlueprintSceneBehaviour() = default;
};

class NestBlueprintAssets : public Object {
    OBJECT(NestBlueprintAssets, void)
public:
    std::vector<Asset<SceneObject>> NestBlueprintList;
};

}  // namespace Ovra
