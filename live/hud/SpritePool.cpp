#include "live/hud/SpritePool.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Image.h"

namespace Ovra::Live {

SceneObject* SpritePool::GetSceneObject(std::string_view name) const { return holder_->Find(name); }

Asset<Sprite> SpritePool::Get(std::string_view name) const {
    const SceneObject* child = GetSceneObject(name);
    const Image* image = child ? child->Get<Image>() : nullptr;
    return image ? image->sprite : Asset<Sprite>();
}

Asset<Clip> SpritePool::GetAnimationClip(std::string_view name) const {
    ClipPlayer* player = holder_->Get<ClipPlayer>();
    const PlayedClip* played = player ? player->Find(name) : nullptr;
    return played ? played->clip : Asset<Clip>();
}

bool SpritePool::ReplaceSprite(std::string_view name, Asset<Sprite> sprite) {
    SceneObject* child = GetSceneObject(name);
    Image* image = child ? child->Get<Image>() : nullptr;
    if (image) image->sprite = std::move(sprite);
    return image;
}

}  // namespace Ovra::Live
