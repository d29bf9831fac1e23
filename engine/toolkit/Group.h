// Dims and locks a subtree.
#pragma once
#include "engine/core/SceneBehaviour.h"

class Group : public SceneBehaviour {
    COMPONENT(Group, SceneBehaviour)
public:
    float alpha = 1;            // 0..1, multiplied down the tree
    bool takesTouches = true;   // one "off" above wins; what takes none lets them through
    int locks = 0;              // AreaLocks that keep touches away, too

    bool TakesTouches() const { return takesTouches && locks == 0; }

    static bool LetsTouch(const SceneObject& object);  // no group at or above it is locked
};
