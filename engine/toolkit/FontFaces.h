// Font files as FreeType reads them. Only Font and GlyphStore use it. Main thread only.
#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

namespace FontFaces {

constexpr uint16_t None = 0xFFFF;

// A file by its name, from where the system keeps its fonts; None when it isn't there.
uint16_t Open(std::string_view file);
// Any face that knows Japanese, or else any at all; for systems without the usual fonts.
uint16_t OpenAny();

uint16_t FindGlyph(uint16_t face, char32_t character);  // 0 when the face has none
float Advance(uint16_t face, uint16_t glyph);           // of size 1

struct Drawn {
    int left = 0, top = 0;      // from the origin on the baseline to the upper left corner, in pixels; up is positive
    int width = 0, height = 0;
    std::vector<uint8_t> rows;  // coverage, from the bottom row up
};
// At a size in pixels, moved to the right by a part of a pixel.
void Draw(uint16_t face, uint16_t glyph, float pixels, float shift, bool isSlanted, Drawn& drawn);

}  // namespace FontFaces
