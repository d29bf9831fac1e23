// Places the characters of a text: markup, line breaks, alignment. Works without any element.
#pragma once
#include <cstdint>
#include <limits>
#include <string_view>
#include <vector>

#include "engine/toolkit/Font.h"

enum class TextAnchor : uint8_t {
    UpperLeft, UpperCentre, UpperRight, MiddleLeft, MiddleCentre, MiddleRight, LowerLeft, LowerCentre, LowerRight
};
ENUM_NAMES(TextAnchor)

struct TextFormat {
    Ref<Font> font;             // none: the interface's own
    float size = 24;
    FontStyle style = FontStyle::Normal;
    float lineFactor = 1;
    bool hasMarkup = true;      // <b> <i> <size=n> <color=…>
    bool operator==(const TextFormat&) const = default;
};

struct TextGlyph {
    char32_t character;
    uint32_t offset;            // of the character in the text, in bytes
    float x, y;                 // its origin on the baseline; y grows upwards from the top of the text
    float size, advance;
    Color32 color;              // used when it has one of its own
    bool hasColor, isBold, isItalic;
};

struct TextLine {
    uint32_t first, end;        // glyphs
    float width, top, height;   // top is the distance from the text's upper edge
};

class TextLayout {
public:
    static constexpr float Unbounded = std::numeric_limits<float>::infinity();

    // Breaks lines that are longer than `width`.
    void Set(std::string_view text, const TextFormat& format, float width = Unbounded);

    // Glyphs of all lines, spaces included; x starts at 0 in each line.
    const std::vector<TextGlyph>& Glyphs() const { return glyphs_; }
    const std::vector<TextLine>& Lines() const { return lines_; }
    float Width() const { return width_; }    // of the longest line
    float Height() const { return height_; }

    // Without keeping anything: the longest line unbroken; the height at a width.
    static float Width(std::string_view text, const TextFormat& format);
    static float Height(std::string_view text, const TextFormat& format, float width = Unbounded);

private:
    std::vector<TextGlyph> glyphs_;
    std::vector<TextLine> lines_;
    float width_ = 0, height_ = 0;
};
