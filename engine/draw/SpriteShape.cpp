/*
 * Draws a sprite's outline at the shape's place and computes its bounds from the same vertices.
 * Both apply the flips themselves, about the pivot, so they must stay alike, or the bounds would
 * miss what is drawn.
 */
#include "engine/draw/SpriteShape.h"

#include "engine/core/Maths.h"
#include "engine/core/Placement.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Shapes.h"

DESCRIBE(SpriteShape, FIELDS(sprite, color, flipsX, flipsY))

Material* SpriteShape::PlainMaterial() const {
    // Made on the first call and shared by the sprite shapes.
    static const Asset<Material> plain = Material::Make("Engine/Sprite");
    return plain.Get();
}

Box SpriteShape::WorldBounds() const {
    if (!sprite || sprite->Vertices().empty()) return {Place().Position(), {}};
    Vector2 min = sprite->Vertices()[0], max = min;
    for (const Vector2& v : sprite->Vertices()) {
        min = {std::min(min.x, v.x), std::min(min.y, v.y)};
        max = {std::max(max.x, v.x), std::max(max.y, v.y)};
    }
    // Mirrors the range: -1 to 3 becomes -3 to 1. Exchanging the ends keeps min below max.
    if (flipsX) min.x = std::exchange(max.x, -min.x) * -1;
    if (flipsY) min.y = std::exchange(max.y, -min.y) * -1;
    return Moved(Box::FromMinMax(min, max), Place().ToWorld());
}

void SpriteShape::DrawPart(int, Material& material, int pass) {
    if (!sprite || !sprite->Texture() || !Graphics::Use(material, pass, sprite->Texture())) return;
    // Static, so that their memory is reused from draw to draw.
    static std::vector<BatchVertex> vertices;
    static std::vector<uint32_t> triangles;
    const Color32 shown = Maths::ToColor32(color);
    vertices.clear();
    for (size_t i = 0; i < sprite->Vertices().size(); ++i) {
        const Vector2 v = sprite->Vertices()[i];
        vertices.push_back({{flipsX ? -v.x : v.x, flipsY ? -v.y : v.y}, shown, sprite->VertexCoordinates()[i]});
    }
    triangles.assign(sprite->Triangles().begin(), sprite->Triangles().end());
    Graphics::DrawNow(vertices, triangles, Place().ToWorld());
}
