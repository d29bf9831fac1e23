// Hides a character while a point of her body is outside the live camera's view. One view width to the left and one height below count as inside.
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"

class SkinnedShape;

class CharacterCulling : public SceneBehaviour {
    COMPONENT(CharacterCulling, SceneBehaviour)
public:
    float radius = 1;  // not used
    Ref<SceneObject> baseObj;
    Vector3 offset;  // the point, in the space of baseObj
    std::vector<Ref<SkinnedShape>> rends;

    void OnStart() override { isVisible_ = false; }
    void OnStep() override;

private:
    bool IsInSight() const;

    bool isVisible_ = false;
};
