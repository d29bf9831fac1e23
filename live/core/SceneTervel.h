// Helpers for the objects of a live's scene: walks, places on the canvas, and building parts of a screen in code.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Resources.h"
#include "engine/draw/Sprite.h"
#include "engine/toolkit/TextLayout.h"

class AspectFitter;
class Button;
class ClipBox;
class ClipPlayer;
class Image;
class Mask;
class Material;
class Particles;
class SpriteShape;
class Text;

namespace Ovra::Live::UtilTervel {

// ---- walks ----

// Components T of active objects, the object's own first. Only children that have one are searched further.
template <class T, class F>
void DoActionOnAllChildren(SceneObject& object, F&& callback, bool includeRoot = true, bool recursive = true) {
    if (T* own = includeRoot && object.IsActive() ? object.Get<T>() : nullptr) callback(*own);
    for (size_t i = 0; i < object.Children().size(); ++i) {
        SceneObject& child = *object.Child(i);
        T* found = child.Get<T>();
        if (!found) continue;
        if (child.IsActive()) callback(*found);
        if (recursive) DoActionOnAllChildren<T>(child, callback, false, true);
    }
}
// Children before their parents, through all objects.
template <class T, class F>
void DoActionOnAllChildrenFromBottom(SceneObject& object, F&& callback, bool includeRoot = true, bool recursive = true) {
    for (size_t i = 0; i < object.Children().size(); ++i) {
        SceneObject& child = *object.Child(i);
        if (recursive) DoActionOnAllChildrenFromBottom<T>(child, callback, false, true);
        if (T* found = child.IsActive() ? child.Get<T>() : nullptr) callback(*found);
    }
    if (T* own = includeRoot && object.IsActive() ? object.Get<T>() : nullptr) callback(*own);
}
// Inactive ones too; not the object's own.
template <class T, class F>
void DoActionOnAllChildrenDisActive(SceneObject& object, F&& callback, bool recursive = true) {
    for (size_t i = 0; i < object.Children().size(); ++i) {
        SceneObject& child = *object.Child(i);
        if (T* found = child.Get<T>()) callback(*found);
        if (recursive) DoActionOnAllChildrenDisActive<T>(child, callback, true);
    }
}

void SetAlphaOnAllChildren(SceneObject& object, float alpha);                 // of images
void StartChildParticles(SceneObject& object, bool restart = false);          // restart: those that run, too
template <class T> T* GetBuiltinResource(std::string_view name) { return Resources::FindLoaded<T>(name); }

// ---- places on the canvas ----

// From the root canvas, through scales and positions; turns are ignored.
Vector2 GetPositionInCanvas(const SceneObject& object);
Rect GetRectInCanvas(const SceneObject& object);  // moved there, not scaled

// ---- sprites and clips ----

void SetSprite(Particles& particles, const Sprite& sprite);
void SetSourceRect(Material& material, const Rect& rect);  // in pixels of its main texture
void Seek(ClipPlayer& player, float time);
void SeekEnd(ClipPlayer& player);
void SetSpeed(ClipPlayer& player, float speed, bool enabledOnly);

// The pictures of a template reach the device one a frame, not all when it is first drawn.
Routine SendPictures(Asset<SceneObject> blueprint);

// ---- builders; anchors are fractions of the parent's rectangle, from its lower left ----

SceneObject& CreateSceneObject(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax);
SceneObject& CreateSceneObjectWithTransformOnly(std::string name, SceneObject& parent);
Text& CreateText(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::string text);
Image& CreateImage(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, Asset<Sprite> sprite);
Image& CreateImage(std::string name, SceneObject& parent, Vector2 anchor, Vector2 pivot, Vector2 size, Asset<Sprite> sprite);
SpriteShape& CreateSpriteRenderer(std::string name, SceneObject& parent, Asset<Sprite> sprite);
Button& CreateButton(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::string text,
                     std::function<void()> callback = {});
Button& CreateImageButton(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, Asset<Sprite> sprite,
                          std::function<void()> callback = {});
AspectFitter& SetAspectRatio(SceneObject& object, RectAspect mode, float aspect);
Mask& SetMask(SceneObject& object);  // its own picture is hidden
ClipBox& SetRectMask(SceneObject& object);
void SetNormalColor(Button& button, const Color& color);
float CalcTextWidth(std::string_view text, Font* font, float fontSize, FontStyle style, float maxWidth = TextLayout::Unbounded);

// A copy of a template. On a screen it fills its parent, or the anchors.
SceneObject& InstantiateBlueprint(const SceneObject& blueprint, SceneObject* parent, std::string name);
SceneObject& InstantiateBlueprint(const SceneObject& blueprint, SceneObject* parent, std::string name, Vector2 anchorMin,
                                  Vector2 anchorMax);
// The built-in template of that path, under its own name.
SceneObject& LoadBlueprint(std::string_view path, SceneObject* parent);
SceneObject& LoadBlueprint(std::string_view path, SceneObject* parent, Vector2 anchorMin, Vector2 anchorMax);

}  // namespace Ovra::Live::UtilTervel
