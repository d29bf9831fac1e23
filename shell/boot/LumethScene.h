// Root of the main scene: starts the services in their order, then the first screen.
#pragma once
#include <optional>
#include <vector>

#include "frame/data/ViewType.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth {

class LumethScene : public Vyxo::SceneBehaviourSingleton<LumethScene> {
    COMPONENT(LumethScene, SceneBehaviour)
public:
    void LoadScene(std::string_view iSceneName);  // when the main scene starts again, it restores the present view stack

    void OnStart() override { StartRoutine(Begin()); }

private:
    Routine Begin();
    void InitializeView();

    static inline std::optional<std::vector<ViewType>> viewStack_;
};

}  // namespace Ovra::Lumeth
