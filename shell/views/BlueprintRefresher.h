// Holds a copy of a template. RefreshBlueprint replaces it by a new copy.
#pragma once
#include "engine/core/SceneObject.h"
#include "ui/controls/VyxoCustomGUIBase.h"

namespace Ovra {

class BlueprintRefresher : public Vyxo::CustomGUI::VyxoCustomGUIBase {
    COMPONENT(BlueprintRefresher, VyxoCustomGUIBase)
public:
    Asset<SceneObject> mTargetBlueprint;
    Ref<SceneObject> CloneSceneObject;

    void RefreshBlueprint();
};

}  // namespace Ovra
