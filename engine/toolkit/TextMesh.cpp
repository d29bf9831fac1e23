/*
 * Walks through the shown lines, gets each visible glyph's picture from GlyphStore and adds a
 * coloured quad for it to the mesh. Origin aligns each line in the area. AddTo reckons in real
 * pixels and divides by pixels only when it writes a quad, so that rounding falls on the screen's
 * grid.
 */
#include "engine/toolkit/TextMesh.h"

#include <cmath>

#include "engine/draw/Texture.h"
#include "engine/toolkit/GlyphStore.h"

Vector2 TextMesh::Origin(const TextLine& line) const {
    const Vector2 part = Fractions(anchor);
    // Only the shown lines count for the height. There must be at least one, which AddTo's loop
    // ensures.
    const float height = layout.Lines()[lines - 1].bottom;
    return {area.x + (area.width - line.width) * part.x, area.y + area.height - (area.height - height) * (1 - part.y)};
}

Texture* TextMesh::AddTo(ElementMesh& mesh) const {
    constexpr float Large = 40;  // characters larger than this (in pixels) begin at whole pixels, others at quarter pixels, for even gaps
    Texture* picture = &GlyphStore::Picture();
    // Spaces use up the count like other characters; -1 becomes the largest uint32_t.
    uint32_t left = characters < 0 ? ~0u : uint32_t(characters);
    for (size_t i = 0; i < lines && left > 0; ++i) {
        const TextLine& line = layout.Lines()[i];
        const Vector2 origin = Origin(line);
        // Aligned vertically to whole pixels, for sharp strokes.
        const float baseline = std::round((origin.y - line.baseline) * pixels);
        for (uint32_t g = line.first; g < line.end && left > 0; ++g, --left) {
            const TextGlyph& glyph = layout.Glyphs()[g];
            if (glyph.isSpace || glyph.face == Font::NoFace) continue;
            const float wanted = glyph.size * pixels;
            // A glyph above LargestPixels is fetched at that size, and its quad is stretched by
            // `enlarged`.
            const float drawn = std::min(wanted, GlyphStore::LargestPixels);
            const float enlarged = wanted / drawn;
            const float x = (origin.x + glyph.x + glyph.onLetter.x) * pixels;
            // The added eighth rounds to the nearest quarter: x = 10.3 gives start 10 and quarters
            // int(0.425 * 4) = 1, while x = 10.9 gives 11 and 0.
            const float start = wanted > Large ? std::round(x) : std::floor(x + 0.125f);
            const int quarters = wanted > Large ? 0 : int((x + 0.125f - start) * 4);
            const GlyphStore::Glyph at = GlyphStore::Get(glyph.face, glyph.glyph, drawn, quarters, glyph.isItalic);
            if (!at.width) continue;
            picture = &GlyphStore::Picture();
            const float side = 1 / float(picture->Width());
            Color32 shown = color;
            if (glyph.hasColor) {
                shown = glyph.color;
                // Multiplied, so that fading the whole text also fades its coloured parts: 128 and
                // 128 give 64.
                shown.a = uint8_t(glyph.color.a * color.a / 255);
            }
            const float y = baseline + std::round(glyph.onLetter.y * pixels);
            mesh.AddQuad({(start + at.left * enlarged) / pixels, (y + (at.top - at.height) * enlarged) / pixels, at.width * enlarged / pixels,
                          at.height * enlarged / pixels},
                         {at.x * side, at.y * side, at.width * side, at.height * side}, shown);
        }
    }
    return picture;
}
