/*
 * Clones effect objects onto one shared canvas and clears them again. Play hands its clone to
 * EffectAliveChecker, which destroys it once the animation has made a pass. A clone from
 * PlayNoDelete stays until Delete or DeleteAll.
 */
#include "shell/views/Effect2dGenerator.h"

#include "engine/motion/StateController.h"

namespace Ovra::Lumeth {

void Effect2dGenerator::Play(const SceneObject* iEffect2dBlueprint, Vector3 iPos) {
    PlayNoDelete(iEffect2dBlueprint, iPos)->Add<EffectAliveChecker>();
}

SceneObject* Effect2dGenerator::PlayNoDelete(const SceneObject* iEffect2dBlueprint, Vector3 iPos) {
    SceneObject* effect = Clone(iEffect2dBlueprint, irCanvas_);
    effect->place.SetPosition(iPos);
    effect->place.SetRotation({});
    effect->place.SetLocalScale({1, 1, 1});
    return effect;
}

Vector3 Effect2dGenerator::MiddleOf(const SceneObject& iPart) {
    Vector3 corners[4];
    iPart.place.Rect()->WorldCorners(corners);
    // The mean of two opposite corners: (0,0) and (4,2) give (2,1).
    return (corners[0] + corners[2]) * 0.5f;
}

void Effect2dGenerator::DeleteAll() {
    for (SceneObject* effect : irCanvas_->Children()) Destroy(effect);
}

void EffectAliveChecker::OnLateStep() {
    const auto motion = Host()->Get<StateController>();
    // An object without a StateController has no animation to wait for and goes at once.
    if (!motion || motion->Current().Passes() >= 1) Destroy(Host());
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::Effect2dGenerator, FIELDS(irCanvas_))
DESCRIBE(Ovra::Lumeth::EffectAliveChecker)
