/*
 * Removes all children of the host, not just the last copy, then clones the blueprint if one is
 * set.
 */
#include "shell/views/BlueprintRefresher.h"

namespace Ovra {

void BlueprintRefresher::RefreshBlueprint() {
    for (SceneObject* child : Host()->Children()) Destroy(child);
    CloneSceneObject = mTargetBlueprint ? Clone(mTargetBlueprint.Get(), Host()) : nullptr;
}

}  // namespace Ovra

DESCRIBE(Ovra::BlueprintRefresher, FIELDS(mTargetBlueprint))
