// Plays short effects on a canvas above the screens.
#pragma once
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth {

class Effect2dGenerator : public Vyxo::SceneBehaviourSingleton<Effect2dGenerator> {
    COMPONENT(Effect2dGenerator, SceneBehaviour)
public:
    void Play(const SceneObject* iEffect2dBlueprint, Vector3 iPos);  // plays the effect once, then destroys it
    SceneObject* PlayNoDelete(const SceneObject* iEffect2dBlueprint, Vector3 iPos);
    static Vector3 MiddleOf(const SceneObject& iPart);  // the middle of a part of the screen, to pass as iPos
    void Delete(SceneObject* iEffect) { Destroy(iEffect); }
    void DeleteAll();  // destroys all effects, also those of PlayNoDelete

private:
    Ref<SceneObject> irCanvas_;
};

// Destroys its object when that object's animation has played once.
class EffectAliveChecker : public SceneBehaviour {
    COMPONENT(EffectAliveChecker, SceneBehaviour)
public:
    void OnLateStep() override;
};

}  // namespace Ovra::Lumeth
