// Hides a character's meshes while a certain point of her body is outside the live camera's view.
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"

class SkinnedShape;

class CharacterCulling : public SceneBehaviour {
    COMPONENT(CharacterCulling, SceneBehaviour)
public:
    float radius = 1;  // only shown in editors
    Ref<SceneObject> baseObj;
    Vector3 offset;  // of the point, in that object's space
    std::vector<Ref<SkinnedShape>> rends;

    void OnStart() override { isVisible_ = false; }
    void OnStep() override;

private:
    bool IsInSight() const;

    bool isVisible_ = false;
};
