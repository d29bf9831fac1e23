/*
 * Looks up assets by name under one holder object. Sprites, materials and fonts share one path: On
 * finds the child, then the wanted component on it, and returns null if either is missing. Clips
 * take another path, through the player on the holder itself.
 */
#include "live/hud/SpritePool.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"

namespace Ovra::Live {

SceneObject* SpritePool::GetSceneObject(std::string_view name) const { return holder_->Find(name); }

template <class T>
T* SpritePool::On(std::string_view name) const {
    const SceneObject* child = GetSceneObject(name);
    return child ? child->Get<T>() : nullptr;
}

Asset<Sprite> SpritePool::Get(std::string_view name) const {
    const Image* image = On<Image>(name);
    return image ? image->sprite : Asset<Sprite>();
}

Asset<Material> SpritePool::GetMaterial(std::string_view name) const {
    const Image* image = On<Image>(name);
    return image ? image->material : Asset<Material>();
}

Asset<Font> SpritePool::GetFont(std::string_view name) const {
    const Text* text = On<Text>(name);
    return text ? text->font : Asset<Font>();
}

Asset<Clip> SpritePool::GetAnimationClip(std::string_view name) const {
    ClipPlayer* player = holder_->Get<ClipPlayer>();
    const PlayedClip* played = player ? player->Find(name) : nullptr;
    return played ? played->clip : Asset<Clip>();
}

// Changes the Image that Get reads, so later calls of Get with this name return the new sprite.
// The result is false, and nothing changes, if no such Image exists.
bool SpritePool::ReplaceSprite(std::string_view name, Asset<Sprite> sprite) {
    Image* image = On<Image>(name);
    if (image) image->sprite = std::move(sprite);
    return image;
}

}  // namespace Ovra::Live
