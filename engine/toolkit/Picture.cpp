/*
 * Fills the element's rectangle with one quad that shows a part of a texture, and compares both
 * with those of the last build to report a change.
 */
#include "engine/toolkit/Picture.h"

#include "engine/core/Maths.h"
#include "engine/core/Placement.h"

DESCRIBE(Picture, FIELDS(texture, part))

Vector2 Picture::PreferredSize() { return texture ? texture->Size() * Vector2(part.width, part.height) : Vector2(); }

bool Picture::HasChanged(float) { return !(builtTexture_ == Ref<::Texture>(texture.Get()) && builtPart_ == part); }

Texture* Picture::Build(ElementMesh& mesh, float) {
    // Stored before the early return, so that a build without a quad counts as done too.
    builtTexture_ = texture.Get();
    builtPart_ = part;
    const Rectangle* rect = Place().Rect();
    if (!texture || !rect) return nullptr;
    mesh.AddQuad(rect->Local(), part, Maths::ToColor32(color));
    return texture.Get();
}
