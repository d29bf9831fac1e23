// Where each screen's template is: content/Views/<ViewType>.blueprint.json. They are loaded as they are needed.
// To try out another one: ./play --View.Gasha=Trials/Gasha
#pragma once
#include "engine/core/SceneObject.h"
#include "frame/data/ViewType.h"

namespace Ovra {

class ViewBase;

class ViewAssets : public Object {
    OBJECT(ViewAssets, void)
public:
    std::vector<std::string> mViewList;  // resource paths, in the order of ViewType

    virtual Asset<SceneObject> GetBlueprint(ViewType type) const;  // none when it is missing or has no ViewBase
};

}  // namespace Ovra
