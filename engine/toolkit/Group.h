// Makes a subtree transparent, or keeps touches away from it.
#pragma once
#include "engine/core/SceneBehaviour.h"

class Group : public SceneBehaviour {
    COMPONENT(Group, SceneBehaviour)
public:
    float alpha = 1;           // 0..1, multiplied down the tree
    bool takesTouches = true;  // false counts for the whole subtree; touches then reach what lies behind
    int locks = 0;             // number of AreaLocks, which also keep touches away

    bool TakesTouches() const { return takesTouches && locks == 0; }

    static bool LetsTouch(const SceneObject& object);  // false if a group on the object or an ancestor keeps touches away
};
