#include "ui/core/SceneBehaviourSingleton.h"

#include "engine/core/Scenes.h"

namespace Vyxo {

SceneBehaviour* FindSingleton(const ClassInfo& type) {
    for (SceneBehaviour* component = Scenes::FirstRunning(); component; component = Scenes::NextRunning(*component))
        if (component->Class().Is(type)) return component;

    // While a scene wakes, components that haven't woken yet are active but don't run. At other times this long search isn't needed.
    if (!Scenes::AreWaking()) return nullptr;
    SceneBehaviour* found = nullptr;
    for (SceneObject* top : Scenes::TopObjects()) {
        if (!top->IsActiveInTree()) continue;
        top->Walk(Search::ActiveOnly, [&](SceneObject& object) {
            for (SceneBehaviour* component : object.Components())
                if (component->IsEnabled() && !component->IsDoomed() && component->Class().Is(type)) return (found = component) != nullptr;
            return false;
        });
        if (found) return found;
    }
    return nullptr;
}

}  // namespace Vyxo
