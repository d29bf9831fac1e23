// Helpers for the objects of a live's scene: calls for all children, positions on the canvas, sprites, clips, and builders.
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

// ---- calls for all children ----

// Calls `callback` with the components T of active objects, the object's own first. Doesn't search below a child without a T.
template <class T, class F>
void DoActionOnAllChildren(SceneObject& object, F&& callback, bool includeRoot = true, bool recursive = true) {
    if (T* own = includeRoot && object.IsActive() ? object.Part<T>() : nullptr) callback(*own);
    for (size_t i = 0; i < object.Children().size(); ++i) {
        SceneObject& child = *object.Child(i);
        T* found = child.Part<T>();
        if (!found) continue;
        if (child.IsActive()) callback(*found);
        if (recursive) DoActionOnAllChildren<T>(child, callback, false, true);
    }
}
// The same, but children come before their parents, and all children are searched.
template <class T, class F>
void DoActionOnAllChildrenFromBottom(SceneObject& object, F&& callback, bool includeRoot = true, bool recursive = true) {
    for (size_t i = 0; i < object.Children().size(); ++i) {
        SceneObject& child = *object.Child(i);
        if (recursive) DoActionOnAllChildrenFromBottom<T>(child, callback, false, true);
        if (T* found = child.IsActive() ? child.Part<T>() : nullptr) callback(*found);
    }
    if (T* own = includeRoot && object.IsActive() ? object.Part<T>() : nullptr) callback(*own);
}
// Calls `callback` with the components T of all children, also inactive ones, but not with the object's own.
template <class T, class F>
void DoActionOnAllChildrenDisActive(SceneObject& object, F&& callback, bool recursive = true) {
    for (size_t i = 0; i < object.Children().size(); ++i) {
        SceneObject& child = *object.Child(i);
        if (T* found = child.Part<T>()) callback(*found);
        if (recursive) DoActionOnAllChildrenDisActive<T>(child, callback, true);
    }
}

void SetAlphaOnAllChildren(SceneObject& object, float alpha);         // changes only images
void StartChildParticles(SceneObject& object, bool restart = false);  // restart: particles that were stopped emit again, too
template <class T> T* GetBuiltinResource(std::string_view name) { return Resources::FindLoaded<T>(name); }

// ---- places on the canvas ----

// Relative to the root canvas. Positions and scales count, rotations are ignored.
Vector2 GetPositionInCanvas(const SceneObject& object);
Rect GetRectInCanvas(const SceneObject& object);  // its unscaled size, at its position on the canvas

// ---- sprites and clips ----

void SetSprite(Particles& particles, const Sprite& sprite);
void SetSourceRect(Material& material, const Rect& rect);  // in pixels of its main texture
void Seek(ClipPlayer& player, float time);
void SeekEnd(ClipPlayer& player);
void SetSpeed(ClipPlayer& player, float speed, bool enabledOnly);

// Sends a template's pictures to the graphics device, one a frame, so that its first drawing doesn't have to send them all.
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
Mask& SetMask(SceneObject& object);  // the object's own picture isn't shown
ClipBox& SetRectMask(SceneObject& object);
void SetNormalColor(Button& button, const Color& color);
float CalcTextWidth(std::string_view text, Font* font, float fontSize, FontStyle style, float maxWidth = TextLayout::Unbounded);

// Returns a copy of a template. The copy fills the area between its anchors: those of the template, or the given ones.
SceneObject& InstantiateBlueprint(const SceneObject& blueprint, SceneObject* parent, std::string name);
SceneObject& InstantiateBlueprint(const SceneObject& blueprint, SceneObject* parent, std::string name, Vector2 anchorMin, Vector2 anchorMax);
// The same for the built-in template at a path. The copy is named after the path's last part.
SceneObject& LoadBlueprint(std::string_view path, SceneObject* parent);
SceneObject& LoadBlueprint(std::string_view path, SceneObject* parent, Vector2 anchorMin, Vector2 anchorMax);

}  // namespace Ovra::Live::UtilTervel
