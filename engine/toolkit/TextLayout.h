// Places the characters of a text: markup, line breaks. Works without any element.
#pragma once
#include <limits>
#include <string_view>
#include <vector>

#include "engine/toolkit/Font.h"

enum class TextAnchor : uint8_t {
    UpperLeft, UpperCentre, UpperRight, MiddleLeft, MiddleCentre, MiddleRight, LowerLeft, LowerCentre, LowerRight
};
ENUM_NAMES(TextAnchor)
// 0 left, 0.5 centre, 1 right; 0 bottom, 0.5 middle, 1 top.
constexpr Vector2 Fractions(TextAnchor anchor) { return {int(anchor) % 3 * 0.5f, 1 - int(anchor) / 3 * 0.5f}; }

struct TextFormat {
    Font* font = nullptr;       // none: the interface's own
    float size = 24;
    FontStyle style = FontStyle::Normal;
    float lineFactor = 1;
    bool hasMarkup = true;      // <b> <i> <size=n> <color=#RRGGBB|#RRGGBBAA|name>
    bool operator==(const TextFormat&) const = default;
};

struct TextGlyph {
    uint32_t offset;            // of its character in the text, in bytes
    uint16_t face, glyph;
    float x, advance, size;     // x from the beginning of its line
    Color32 color;              // with hasColor; else the text's own
    bool hasColor : 1, isItalic : 1, isSpace : 1;
};

struct TextLine {
    uint32_t first, end;        // glyphs; the spaces at which it was broken are the last ones
    uint32_t offset;            // where it begins in the text, in bytes
    float width;                // without these spaces
    float top, baseline, bottom;  // downwards from the text's upper edge
};

class TextLayout {
public:
    static constexpr float Unbounded = std::numeric_limits<float>::infinity();

    // Breaks lines that are longer than `width`: at spaces and between full-width characters, never before closing
    // marks and small kana; inside a word only when nothing else helps.
    void Set(std::string_view text, const TextFormat& format, float width = Unbounded);

    const std::vector<TextGlyph>& Glyphs() const { return glyphs_; }  // spaces included, line ends not
    const std::vector<TextLine>& Lines() const { return lines_; }     // at least one
    float Width() const { return width_; }  // of the longest line
    float Height() const { return lines_.empty() ? 0 : lines_.back().bottom; }

    // The longest line, unbroken: the sum of its characters, spaces included.
    static float WidthOf(std::string_view text, const TextFormat& format);
    static float HeightOf(std::string_view text, const TextFormat& format, float width = Unbounded);

private:
    void EndLine(uint32_t end, uint32_t next, const TextFormat& format, bool isBroken);

    std::vector<TextGlyph> glyphs_;
    std::vector<TextLine> lines_;
    float width_ = 0;
};
