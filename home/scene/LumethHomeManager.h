// Unloads the 3D home for the title and for the screen that shows the draw of a gasha. Behind other screens the home stays loaded.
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
