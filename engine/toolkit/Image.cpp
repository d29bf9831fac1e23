/*
 * Builds the mesh of a sprite as one quad or as up to nine pieces, or of a plain coloured area.
 * Build notes the settings it used, and HasChanged compares them with the present ones.
 */
#include "engine/toolkit/Image.h"

#include "engine/core/Maths.h"
#include "engine/core/Placement.h"

DESCRIBE_ENUM(ImageType, Simple, Sliced)
DESCRIBE(Image, FIELDS(sprite, type, fillsCentre, keepsAspect, isPlainArea, borderScale, share))

namespace {
// On a canvas, a sprite with DefaultPixelsPerUnit has one pixel per unit.
float UnitsPerPixel(const Sprite& sprite) { return Sprite::DefaultPixelsPerUnit / std::max(sprite.PixelsPerUnit(), 1e-3f); }
}  // namespace

void Image::TakeSpriteSize() {
    if (sprite) Place().MakeRect().SetSize(PreferredSize());
}

Vector2 Image::PreferredSize() { return sprite ? sprite->Size() * UnitsPerPixel(*sprite) : Vector2(); }

// A new setting that affects the mesh must be added here and to Built, or its changes go
// unnoticed.
Image::Built Image::Now() const { return {sprite.Get(), type, fillsCentre, keepsAspect, isPlainArea, borderScale, share}; }

bool Image::HasChanged(float) { return !(Now() == built_); }

Texture* Image::Build(ElementMesh& mesh, float) {
    // Noted before the early returns, so that an image with nothing to show also counts as built.
    built_ = Now();
    const Rectangle* rect = Place().Rect();
    if (!rect) return nullptr;
    Rect area = rect->Local();
    const Color32 own = Maths::ToColor32(color);
    const auto add = [&](Rect place, Rect part) {
        if (share < 1 && place.width > 0) {
            // The cut lies at a share of the whole area, not of each piece. At 0.5 of a width of
            // 100, a piece from 40 to 60 keeps half. Its part of the texture shrinks equally, so
            // the picture is cut and not squeezed.
            const float shown = std::clamp((area.x + area.width * share - place.x) / place.width, 0.0f, 1.0f);
            place.width *= shown;
            part.width *= shown;
        }
        mesh.AddQuad(place, part, own);
    };
    Texture* texture = sprite ? sprite->Texture() : nullptr;
    if (!texture) {
        // A sprite without a texture shows nothing, even if isPlainArea is set.
        if (sprite || !isPlainArea) return nullptr;
        add(area, {0.5f, 0.5f, 0, 0});
        return &Texture::White();
    }

    const Rect all = sprite->Coordinates();
    const Borders borders = sprite->Borders();
    if (type == ImageType::Simple || borders == Borders()) {
        const Vector2 size = sprite->Size();
        if (keepsAspect && type == ImageType::Simple && size.x > 0 && size.y > 0) {
            // A sprite of 200 by 100 in a square of 100 gets scale 0.5 and is centred as 100 by
            // 50.
            const float scale = std::min(area.width / size.x, area.height / size.y);
            const Vector2 centre = area.Centre();
            area = {centre.x - size.x * scale / 2, centre.y - size.y * scale / 2, size.x * scale, size.y * scale};
        }
        add(area, all);
        return texture;
    }

    // Also keeps the divisions below sound: a positive width over borders of 0 is infinite, and
    // the minimum ignores it.
    if (area.width <= 0 || area.height <= 0) return texture;
    // Borders that don't fit are scaled down together, so that round corners stay round.
    const float scale =
        std::min({UnitsPerPixel(*sprite) * borderScale, area.width / (borders.left + borders.right), area.height / (borders.bottom + borders.top)});
    const float x[4] = {area.x, area.x + borders.left * scale, area.x + area.width - borders.right * scale, area.x + area.width};
    const float y[4] = {area.y, area.y + borders.bottom * scale, area.y + area.height - borders.top * scale, area.y + area.height};
    const Vector2 size = sprite->Size();
    // Texture edges follow the unscaled borders: a left border of 16 in a sprite 64 wide takes a
    // quarter of its coordinates, however large it is shown.
    const float u[4] = {all.x, all.x + all.width * borders.left / size.x, all.x + all.width * (1 - borders.right / size.x), all.x + all.width};
    const float v[4] = {all.y, all.y + all.height * borders.bottom / size.y, all.y + all.height * (1 - borders.top / size.y), all.y + all.height};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            if (row == 1 && column == 1 && !fillsCentre) continue;
            const Rect place{x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
            // Skips the pieces of sides that have no border, and a middle that the borders use up.
            if (place.width <= 0 || place.height <= 0) continue;
            add(place, {u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]});
        }
    return texture;
}
