// Places the characters of a text in lines, in the style that its markup gives them. Needs no Element.
#pragma once
#include <limits>
#include <string_view>
#include <vector>

#include "engine/toolkit/Font.h"

enum class TextAnchor : uint8_t { UpperLeft, UpperCentre, UpperRight, MiddleLeft, MiddleCentre, MiddleRight, LowerLeft, LowerCentre, LowerRight };
ENUM_NAMES(TextAnchor)
// x: 0 left, 0.5 centre, 1 right; y: 0 bottom, 0.5 middle, 1 top.
constexpr Vector2 Fractions(TextAnchor anchor) { return {int(anchor) % 3 * 0.5f, 1 - int(anchor) / 3 * 0.5f}; }

struct TextFormat {
    Font* font = nullptr;  // none: Font::Default()
    float size = 24;
    FontStyle style = FontStyle::Normal;
    float lineFactor = 1;
    bool hasMarkup = true;  // <b> <i> <size=n> <color=#RRGGBB|#RRGGBBAA|name>
    bool operator==(const TextFormat&) const = default;
};

struct TextGlyph {
    uint32_t offset;  // byte offset of its character in the text
    char32_t character;
    uint16_t face, glyph;
    float x, advance, size;  // x from the beginning of its line; the next character begins at x + advance, or is kerned from there
    Vector2 onLetter;        // an accent is drawn this far from x, to fit its letter
    Color32 color;           // if hasColor is set; otherwise the text's colour is used
    bool hasColor : 1, isItalic : 1, isSpace : 1;
};

struct TextLine {
    uint32_t first, end;          // its range of glyphs, including spaces at its end
    uint32_t offset;              // where it begins in the text, in bytes
    float width;                  // without the spaces at its end if the line was wrapped
    float top, baseline, bottom;  // downwards from the text's upper edge
};

class TextLayout {
public:
    static constexpr float Unbounded = std::numeric_limits<float>::infinity();

    // Breaks lines that are longer than `width`: after spaces, or next to full-width characters (but not before closing marks or
    // small kana, nor after opening marks). A line without such a place is broken after the last character that fits.
    void Set(std::string_view text, const TextFormat& format, float width = Unbounded);

    const std::vector<TextGlyph>& Glyphs() const { return glyphs_; }  // spaces included, line ends not
    const std::vector<TextLine>& Lines() const { return lines_; }     // after Set, at least one
    float Width() const { return width_; }                            // of the longest line
    float Height() const { return lines_.empty() ? 0 : lines_.back().bottom; }

    // The width of the longest line, including spaces at its end, if none is wrapped.
    static float WidthOf(std::string_view text, const TextFormat& format);
    static float HeightOf(std::string_view text, const TextFormat& format, float width = Unbounded);

private:
    float Wrap(const TextFormat& format);
    void EndLine(uint32_t end, uint32_t next, const TextFormat& format, bool isBroken);

    std::vector<TextGlyph> glyphs_;
    std::vector<TextLine> lines_;
    float width_ = 0;
};
