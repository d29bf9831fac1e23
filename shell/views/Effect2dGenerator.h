// Plays short effects on a canvas above the screens.
#pragma once
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth {

class Effect2dGenerator : public Vyxo::SceneBehaviourSingleton<Effect2dGenerator> {
    COMPONENT(Effect2dGenerator, SceneBehaviour)
public:
    void Play(const SceneObject* iEffect2dBlueprint, Vector3 iPos);  // once; it then destroys itself
    SceneObject* PlayNoDelete(const SceneObject* iEffect2dBlueprint, Vector3 iPos);
    static Vector3 MiddleOf(const SceneObject& iPart);  // of a screen, as a place for an effect
    void Delete(SceneObject* iEffect) { Destroy(iEffect); }
    void DeleteAll();  // of both kinds

private:
    Ref<SceneObject> irCanvas_;
};

// Destroys its object when the animation there has played once.
class EffectAliveChecker : public SceneBehaviour {
    COMPONENT(EffectAliveChecker, SceneBehaviour)
public:
    void OnLateStep() override;
};

}  // namespace Ovra::Lumeth
