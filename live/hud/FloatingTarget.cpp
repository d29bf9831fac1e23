/*
 * Controls one reusable target. Bind connects it to its scene objects and must come first; Begin
 * and Destroy then only switch it on and off, so it can be used many times.
 */
#include "live/hud/FloatingTarget.h"

#include "engine/toolkit/Image.h"

namespace Ovra::Live {

void FloatingTarget::Bind(SceneObject& object, Asset<Sprite> look) {
    object_ = &object;
    sprite_ = object.Find("Sprite");
    sprite_->Get<Image>()->sprite = std::move(look);
    holdEffectA_ = object.Find("Sprite/HoldEffectA");
    holdEffectB_ = object.Find("Sprite/HoldEffectB");
    object.SetActive(false);
}

void FloatingTarget::Begin() {
    isActive = true;
    // Keeps the sprite hidden until the first real update supplies a position.
    UpdateFromGame(false, {});
    EnableHoldParticle(false);
    object_->SetActive(true);
}

void FloatingTarget::UpdateFromGame(bool show, Vector2 pos) {
    // Only the sprite is switched, while the object stays active; IsShow reads this state.
    sprite_->SetActive(show);
    object_->place.SetLocalPosition(pos);
}

void FloatingTarget::EnableHoldParticle(bool enable) {
    holdEffectA_->SetActive(enable);
    holdEffectB_->SetActive(enable);
}

void FloatingTarget::Destroy() {
    isActive = false;
    object_->SetActive(false);
}

}  // namespace Ovra::Live
