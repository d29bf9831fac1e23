// Shows a flash where a note was hit or the player touched the screen. A few objects are reused in turn, each with a clip player.
#pragma once
#include <array>

#include "engine/core/SceneObject.h"
#include "live/core/NoteField.h"

class ClipPlayer;

namespace Ovra::Live {

class SpritePool;

class HitEffects {
public:
    HitEffects(SceneObject& parent, const SpritePool& sprites);

    void Create(Vector2 pos, HitEffectType type);

private:
    std::array<Ref<ClipPlayer>, 16> pool_;
    size_t next_ = 0;
};

}  // namespace Ovra::Live
