// Keeps the drawn characters of all texts in one texture, separately for each size in real pixels. When the texture is full,
// only the characters still in use are kept; if that isn't enough, it grows, up to a limit.
#pragma once
#include <cstdint>

class Texture;

namespace GlyphStore {

constexpr float LargestPixels = 256;  // larger characters are scaled up from this size

struct Glyph {
    int16_t left, top;       // from the origin on the baseline to the upper left corner; up is positive
    uint16_t width, height;  // 0 if the character shows nothing
    uint16_t x, y;           // lower left corner in the texture
};

// `quarters` moves the glyph to the right by quarters of a pixel. A later call can make the result invalid: see Number.
Glyph Get(uint16_t face, uint16_t glyph, float pixels, int quarters, bool isSlanted);

Texture& Picture();
void Apply();       // call this before drawing, to make new characters visible
uint32_t Number();  // grows when earlier glyphs are no longer valid: get them again

}  // namespace GlyphStore
