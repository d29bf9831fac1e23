// Leads the finger along a winding hold: a target that slides over the row.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/draw/Sprite.h"

namespace Ovra::Live {

class FloatingTarget {
public:
    void Bind(SceneObject& object, Asset<Sprite> look);  // a copy of TargetBlueprint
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
