// The pictures and clips of a live's screen by name. Each is on a child of one scene object that is never shown.
#pragma once
#include <string_view>

#include "engine/core/SceneObject.h"
#include "engine/draw/Sprite.h"

class Clip;
class Font;
class Material;

namespace Ovra::Live {

class SpritePool {
public:
    explicit SpritePool(SceneObject& holder) : holder_(&holder) {}

    // None when there is no such child.
    SceneObject* GetSceneObject(std::string_view name) const;
    Asset<Sprite> Get(std::string_view name) const;         // of its image
    Asset<Material> GetMaterial(std::string_view name) const;   // likewise
    Asset<Font> GetFont(std::string_view name) const;           // of its text
    Asset<Clip> GetAnimationClip(std::string_view name) const;  // of the player on the holder
    bool ReplaceSprite(std::string_view name, Asset<Sprite> sprite);

private:
    template <class T> T* On(std::string_view name) const;

    Ref<SceneObject> holder_;
};

}  // namespace Ovra::Live
