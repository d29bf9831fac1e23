/*
 * Decides whether touches may reach an object by walking up from it until an enabled group refuses
 * them.
 */
#include "engine/toolkit/Group.h"

#include "engine/core/SceneObject.h"

DESCRIBE(Group, FIELDS(alpha, takesTouches))

bool Group::LetsTouch(const SceneObject& object) {
    for (const SceneObject* o = &object; o; o = o->Parent())
        if (const Group* group = o->Part<Group>(); group && group->IsEnabled() && !group->TakesTouches()) return false;
    return true;
}
