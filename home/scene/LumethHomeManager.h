// Keeps the 3D home loaded between screens, and unloads it when the player leaves it for longer.
#pragma once
#include "frame/data/ViewType.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth::Home {

class LumethHomeManager : public Vyxo::SceneBehaviourSingleton<LumethHomeManager> {
    COMPONENT(LumethHomeManager, SceneBehaviour)
public:
    static constexpr const char* SceneName = "LumethHome";

    static Routine UnloadLumethHome();
    void ChangeView(ViewType view_type);

    void OnStep() override;

private:
    ViewType currentView_ = ViewType::Initialize;
};

}  // namespace Ovra::Lumeth::Home
