// A target that moves along the row of targets and shows where a VARIABLE_HOLD must be touched.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/draw/Sprite.h"

namespace Ovra::Live {

class FloatingTarget {
public:
    void Bind(SceneObject& object, Asset<Sprite> look);  // object: a copy of the sprite pool's TargetBlueprint
    bool IsBound() const { return bool(object_); }

    void Begin();
    void UpdateFromGame(bool show, Vector2 pos);
    void EnableHoldParticle(bool enable);
    bool IsShow() const { return sprite_->IsActive(); }
    void Destroy();

    bool isActive = false;

private:
    Ref<SceneObject> object_, sprite_, holdEffectA_, holdEffectB_;
};

}  // namespace Ovra::Live
