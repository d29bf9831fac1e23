#include "engine/toolkit/Group.h"

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"

DESCRIBE(Group, FIELDS(alpha, takesTouches))

float Group::AlphaOf(const SceneObject& object) {
    float alpha = 1;
    for (const SceneObject* o = &object; o; o = o->Parent())
        if (const Group* group = o->Get<Group>(); group && group->IsEnabled()) alpha *= Maths::Clamp01(group->alpha);
    return alpha;
}

bool Group::LetsTouch(const SceneObject& object) {
    for (const SceneObject* o = &object; o; o = o->Parent())
        if (const Group* group = o->Get<Group>(); group && group->IsEnabled() && !group->takesTouches) return false;
    return true;
}
