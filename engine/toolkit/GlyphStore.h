// The drawn characters of all texts in one texture, each at the real pixels it is shown with. It never runs full:
// when there is no more room, what is still in use moves together, and if that isn't enough the texture grows.
#pragma once
#include <cstdint>

class Texture;

namespace GlyphStore {

constexpr float LargestPixels = 256;  // larger characters are drawn enlarged

struct Glyph {
    int16_t left, top;      // from the origin on the baseline to the upper left corner; up is positive
    uint16_t width, height; // 0 for what shows nothing
    uint16_t x, y;          // lower left corner in the texture
};

// `quarters` moves it to the right by quarters of a pixel. Valid until the next call.
Glyph Get(uint16_t face, uint16_t glyph, float pixels, int quarters, bool isSlanted);

Texture& Picture();
void Apply();       // makes new characters visible, before drawing
uint32_t Number();  // grows when places given before have become worthless: ask for them again

}  // namespace GlyphStore
