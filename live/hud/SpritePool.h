// Finds pictures, fonts and clips for a live's screen by name. They belong to a scene object that is never shown, and to its children.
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

    // The Get functions return null if they find nothing of that name.
    SceneObject* GetSceneObject(std::string_view name) const;
    Asset<Sprite> Get(std::string_view name) const;             // the sprite of the Image on the child of that name
    Asset<Material> GetMaterial(std::string_view name) const;   // the material of that Image
    Asset<Font> GetFont(std::string_view name) const;           // the font of the child's Text
    Asset<Clip> GetAnimationClip(std::string_view name) const;  // a clip of the holder's ClipPlayer
    bool ReplaceSprite(std::string_view name, Asset<Sprite> sprite);

private:
    template <class T> T* On(std::string_view name) const;

    Ref<SceneObject> holder_;
};

}  // namespace Ovra::Live
