#include "engine/toolkit/TextLayout.h"

#include "engine/core/Utf8.h"
#include "engine/toolkit/Markup.h"

DESCRIBE_ENUM(TextAnchor, UpperLeft, UpperCentre, UpperRight, MiddleLeft, MiddleCentre, MiddleRight, LowerLeft, LowerCentre,
              LowerRight)

namespace {

bool IsSpace(char32_t c) { return c == ' ' || c == 0x3000 || c == '\t'; }

bool IsFullWidth(char32_t c) {
    return (c >= 0x2E80 && c < 0xA4D0) || (c >= 0xAC00 && c < 0xD7B0) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFE30 && c < 0xFE70) ||
           (c >= 0xFF00 && c < 0xFFF0) || (c >= 0x2014 && c < 0x2018) || (c >= 0x2020 && c <= 0x2026) || (c >= 0x2190 && c < 0x2800) ||
           c >= 0x1F000;
}

constexpr std::u32string_view NeverFirst =
    U"!%),.:;?]}·—―’”…‥、。々〉》」』】〕〗゛゜ぁぃぅぇぉっゃゅょゎゕゖゝゞァィゥェォッャュョヮヵヶ・ーヽヾ！％），．：；？］｝～｡｣､･ｧｨｩｪｫｬｭｮｯｰ♪♥★☆〜";
constexpr std::u32string_view NeverLast = U"([{‘“〈《「『【〔〖（［｛｢";

bool MayBreak(char32_t before, char32_t after) {
    if (IsSpace(after)) return false;  // spaces stay at the end of a line
    if (IsSpace(before)) return true;
    if (!IsFullWidth(before) && !IsFullWidth(after)) return false;
    return NeverFirst.find(after) == NeverFirst.npos && NeverLast.find(before) == NeverLast.npos;
}

Markup::Style PlainStyle(const TextFormat& format) { return {format.size, IsBold(format.style), IsItalic(format.style)}; }
Font& FontOf(const TextFormat& format) { return format.font ? *format.font : Font::Default(); }

// One Markup object for all texts, so that its memory is reused. Texts are laid out on the main thread only.
Markup& Reader() {
    static auto* markup = new Markup;
    return *markup;
}

// The width of a text in one style and line, as most are. None if it has tags, line ends or separate accents.
std::optional<float> PlainWidth(std::string_view text, const TextFormat& format) {
    Font& font = FontOf(format);
    const bool isBold = IsBold(format.style);
    float width = 0;
    char32_t before = 0;
    for (size_t i = 0; i < text.size();) {
        const char32_t character = Utf8::Next(text, i);
        const Font::Character& c = font.Get(character, isBold);
        if (character == '\n' || character == '\r' || (character == '<' && format.hasMarkup) || c.IsAccent()) return {};
        width += font.GetPair(before, character, isBold).kerning + c.advance;
        before = character;
    }
    return width * format.size;
}

// One layout for all measurements, so that its memory is reused.
const TextLayout& Measured(std::string_view text, const TextFormat& format, float width) {
    static auto* layout = new TextLayout;
    layout->Set(text, format, width);
    return *layout;
}

}  // namespace

void TextLayout::Set(std::string_view text, const TextFormat& format, float width) {
    glyphs_.clear();
    lines_.clear();
    width_ = 0;
    Font& font = FontOf(format);
    Markup& markup = Reader();
    markup.Begin(text, PlainStyle(format), format.hasMarkup);

    lines_.push_back({0, 0, 0, 0, 0, 0, 0});
    float x = 0, breakX = 0;       // positions of the next glyph and of the one at breakAt
    uint32_t breakAt = 0;          // the line may be broken before this glyph; if it is the line's first glyph, no such place was found yet
    char32_t before = 0;           // the last character that isn't an accent
    while (markup.Next()) {
        const char32_t character = markup.character;
        if (character == '\n') {
            EndLine(uint32_t(glyphs_.size()), uint32_t(markup.End()), format, false);
            x = 0;
            before = 0;
            breakAt = uint32_t(glyphs_.size());
            continue;
        }
        const Markup::Style& style = markup.Now();
        const Font::Character& c = font.Get(character, style.isBold);
        const float advance = c.advance * style.size;
        const uint32_t index = uint32_t(glyphs_.size());
        if (before && !c.IsAccent() && MayBreak(before, character)) {
            breakAt = index;
            breakX = x;
        }
        // Only letters of one face and size are kerned with each other.
        const bool isJoined = before && glyphs_.back().face == c.face && glyphs_.back().size == style.size;
        const Font::Pair& pair = font.GetPair(isJoined ? before : 0, character, style.isBold);
        float kerning = pair.kerning * style.size;
        // The 0.01 allows for rounding errors: a line must fit into the width that was measured for it.
        if (x + kerning + advance > width + 0.01f && !IsSpace(character) && index > lines_.back().first) {
            const bool isInWord = breakAt <= lines_.back().first;
            const uint32_t at = isInWord ? index : breakAt;
            const float shift = isInWord ? x : breakX;
            EndLine(at, at < index ? glyphs_[at].offset : uint32_t(markup.offset), format, true);
            for (uint32_t i = at; i < index; ++i) glyphs_[i].x -= shift;
            x -= shift;
            breakAt = at;
            if (at == index) kerning = 0;  // it begins the new line
        }
        if (kerning != 0) {
            glyphs_.back().advance += kerning;
            x += kerning;
        }
        glyphs_.emplace_back(uint32_t(markup.offset), c.face, c.glyph, x, advance, style.size, pair.onLetter * style.size, style.color,
                             style.hasColor, style.isItalic, IsSpace(character));
        x += advance;
        if (!c.IsAccent()) before = character;
    }
    EndLine(uint32_t(glyphs_.size()), uint32_t(text.size()), format, false);
    lines_.pop_back();
}

// Closes the current line and opens the next one.
void TextLayout::EndLine(uint32_t end, uint32_t next, const TextFormat& format, bool isBroken) {
    TextLine& line = lines_.back();
    line.end = end;
    float size = line.first == end ? format.size : 0;
    for (uint32_t i = line.first; i < end; ++i) size = std::max(size, glyphs_[i].size);
    uint32_t last = end;
    if (isBroken)
        while (last > line.first && glyphs_[last - 1].isSpace) --last;
    line.width = last > line.first ? glyphs_[last - 1].x + glyphs_[last - 1].advance : 0;
    width_ = std::max(width_, line.width);

    // lineFactor changes the distance between lines, not the place of the first one.
    const float height = Font::LineHeight * size;
    line.top = lines_.size() > 1 ? lines_[lines_.size() - 2].bottom + height * (format.lineFactor - 1) : 0;
    line.baseline = line.top + Font::Ascent * size;
    line.bottom = line.top + height;
    lines_.push_back({end, end, next, 0, 0, 0, 0});
}

float TextLayout::WidthOf(std::string_view text, const TextFormat& format) {
    if (const auto width = PlainWidth(text, format)) return *width;
    return Measured(text, format, Unbounded).Width();
}

float TextLayout::HeightOf(std::string_view text, const TextFormat& format, float width) {
    return Measured(text, format, width).Height();
}
