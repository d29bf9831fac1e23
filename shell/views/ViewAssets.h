// Where each screen's template is: content/Views/<ViewType>.blueprint.json. A template is loaded when it's needed.
// To try out another template: ./play --View.Initialize=Trials/Tools/Tools
#pragma once
#include "engine/core/SceneObject.h"
#include "frame/data/ViewType.h"

namespace Ovra {

class ViewBase;

class ViewAssets : public Object {
    OBJECT(ViewAssets, void)
public:
    std::vector<std::string> mViewList;  // resource paths, in the order of ViewType

    virtual Asset<SceneObject> GetBlueprint(ViewType type) const;  // null if the template is missing or has no ViewBase
};

}  // namespace Ovra
