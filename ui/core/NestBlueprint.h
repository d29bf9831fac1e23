// Base class of widgets whose templates are used in other templates, and an asset that lists such templates.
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
