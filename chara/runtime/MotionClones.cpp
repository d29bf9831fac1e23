/*
 * Copies the pose of one source object to a number of targets. Registering a target switches off
 * its own StateController, which would otherwise animate it as well; DeRegisterMotionClone
 * switches it on again and forgets source and targets together. Source and targets may be
 * registered in either order, as CopyMotions does nothing until there is a source.
 */
#include "chara/runtime/MotionClones.h"

#include <vector>

#include "chara/model/CharacterMotion.h"
#include "engine/motion/StateController.h"

namespace Ovra {

struct MotionClones::Clones {
    Ref<SceneObject> source;
    CharacterMotion sourceMotion;
    struct Target {
        Ref<SceneObject> go;
        CharacterMotion motion;
    };
    std::vector<Target> targets;
};

// Both are defined here because unique_ptr can only delete Clones where the type is complete.
MotionClones::MotionClones() = default;
MotionClones::~MotionClones() = default;

void MotionClones::RegisterMotionCloneSource(SceneObject* go) {
    if (!clones_) clones_ = std::make_unique<Clones>();
    clones_->source = go;
    clones_->sourceMotion.Create(*go, false);
}

void MotionClones::RegisterMotionCloneTarget(SceneObject* go) {
    if (!clones_) clones_ = std::make_unique<Clones>();
    clones_->targets.push_back({go, {}});
    clones_->targets.back().motion.Create(*go, true);
    if (StateController* animator = go->Get<StateController>()) animator->SetEnabled(false);
}

bool MotionClones::HasMotionCloneSource() const { return clones_ && clones_->source; }

void MotionClones::CopyMotions() {
    if (!HasMotionCloneSource()) return;
    for (const Clones::Target& target : clones_->targets)
        if (target.go) clones_->sourceMotion.CloneTo(target.motion);
}

void MotionClones::DeRegisterMotionClone() {
    if (!clones_) return;
    for (const Clones::Target& target : clones_->targets)
        if (target.go)
            if (StateController* animator = target.go->Get<StateController>()) animator->SetEnabled(true);
    clones_ = nullptr;
}

}  // namespace Ovra
