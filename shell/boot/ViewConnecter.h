// Tells the main scene which screen to open first. It outlives all scenes.
//
//   ViewConnecter::Instance()->InitView = ViewType::StorySelect;
//   Scenes::Load("Lumeth");
#pragma once
#include "frame/data/ViewType.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth {

class ViewConnecter : public Vyxo::SceneBehaviourSingleton<ViewConnecter> {
    COMPONENT(ViewConnecter, SceneBehaviour)
public:
    ViewType InitView = ViewType::Initialize;
};

}  // namespace Ovra::Lumeth
