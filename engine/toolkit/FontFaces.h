// Reads font files with FreeType and HarfBuzz, for the other files of texts only. Main thread only.
#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/core/Vector.h"

namespace FontFaces {

constexpr uint16_t None = 0xFFFF;

// Opens a file by its name, from the system's font folders. None if it can't be read.
uint16_t Open(std::string_view file);
// Opens an installed font with Japanese characters or, if there is none, any other. Used for characters that a Font's own files lack.
uint16_t OpenAny();

uint16_t FindGlyph(uint16_t face, char32_t character);  // 0 if the face lacks the character
float Advance(uint16_t face, uint16_t glyph);           // at size 1

// Accents are characters of their own that are drawn over the letter before them; so are the voice marks of kana.
bool IsAccent(char32_t character);
constexpr bool IsVoiceMark(char32_t character) { return character == 0x3099 || character == 0x309A; }
char32_t WithAccent(char32_t letter, char32_t accent);  // the single character for both, such as "é"; 0 if there is none

// How far the font moves a character that stands after another one, at size 1: kerning or, for an accent, its place on the letter.
Vector2 Shift(uint16_t face, char32_t before, char32_t character);

struct Drawn {
    int left = 0, top = 0;  // from the origin on the baseline to the upper left corner, in pixels; up is positive
    int width = 0, height = 0;
    std::vector<uint8_t> rows;  // coverage, from the bottom row up
};
// Draws a glyph at a size in pixels. `shift` moves it to the right by a fraction of a pixel.
void Draw(uint16_t face, uint16_t glyph, float pixels, float shift, bool isSlanted, Drawn& drawn);

}  // namespace FontFaces
