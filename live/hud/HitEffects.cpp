/*
 * Clones all effect objects in advance and plays them in a ring, so that a hit creates no objects
 * during the live.
 */
#include "live/hud/HitEffects.h"

#include "engine/motion/ClipPlayer.h"
#include "live/hud/SpritePool.h"

namespace Ovra::Live {

HitEffects::HitEffects(SceneObject& parent, const SpritePool& sprites) {
    for (size_t i = 0; i < pool_.size(); ++i) {
        SceneObject* effect = Clone(sprites.GetSceneObject("HitEffect"), &parent);
        effect->SetName("hit_effect_" + std::to_string(i));
        effect->SetActive(false);
        pool_[i] = effect->Get<ClipPlayer>();
    }
}

void HitEffects::Create(Vector2 pos, HitEffectType type) {
    // This type shows nothing and uses up no object.
    if (type == HitEffectType::Hit3) return;
    ClipPlayer& player = *pool_[next_];
    // After 15 comes 0 again: the 17th flash takes over the object of the first, even if that one
    // is still playing.
    next_ = (next_ + 1) % pool_.size();
    player.Place().SetLocalPosition(pos);
    player.Host()->SetActive(true);
    player.Stop();
    player.Play(type == HitEffectType::Hit ? "Hit1" : type == HitEffectType::Hit2 ? "Hit2" : "HitNone");
}

}  // namespace Ovra::Live
