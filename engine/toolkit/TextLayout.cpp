#include "engine/toolkit/TextLayout.h"

#include "engine/core/Utf8.h"
#include "engine/toolkit/Markup.h"

DESCRIBE_ENUM(TextAnchor, UpperLeft, UpperCentre, UpperRight, MiddleLeft, MiddleCentre, MiddleRight, LowerLeft, LowerCentre,
              LowerRight)

namespace {

bool IsSpace(char32_t c) { return c == ' ' || c == 0x3000 || c == '\t'; }

bool IsFullWidth(char32_t c) {
    return (c >= 0x2E80 && c < 0xA4D0) || (c >= 0xAC00 && c < 0xD7B0) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFE30 && c < 0xFE70) ||
           (c >= 0xFF00 && c < 0xFFF0) || (c >= 0x2014 && c < 0x2018) || (c >= 0x2020 && c <= 0x2026) || (c >= 0x2190 && c < 0x2800) || c >= 0x1F000;
}

constexpr std::u32string_view NeverFirst =
    U"!%),.:;?]}"
    U"·—―’”…‥、。々〉》」』】〕〗゛゜ぁぃぅぇぉっゃゅょゎゕゖゝゞァィゥェォッャュョヮヵヶ・ーヽヾ！％），．：；？］｝～｡｣､･ｧｨｩｪｫｬｭｮｯｰ♪♥★☆〜";
constexpr std::u32string_view NeverLast = U"([{‘“〈《「『【〔〖（［｛｢";

bool MayBreak(char32_t before, char32_t after) {
    if (IsSpace(after) || FontFaces::IsAccent(after)) return false;  // spaces stay at the end of a line, accents with their letter
    if (IsSpace(before)) return true;
    if (!IsFullWidth(before) && !IsFullWidth(after)) return false;
    return NeverFirst.find(after) == NeverFirst.npos && NeverLast.find(before) == NeverLast.npos;
}

Font& FontOf(const TextFormat& format) { return format.font ? *format.font : Font::Default(); }

// One Markup object for all texts, so that its memory is reused. Texts are laid out on the main thread only.
Markup& Read(std::string_view text, const TextFormat& format) {
    static auto* markup = new Markup;
    markup->Begin(text, {format.size, IsBold(format.style), IsItalic(format.style)}, format.hasMarkup);
    return *markup;
}

// Places the characters of a line one after the other, as the font kerns them.
class Pen {
public:
    explicit Pen(const TextFormat& format) : font_(FontOf(format)) {}

    TextGlyph Next(const Markup& markup) {
        const char32_t character = markup.character;
        const Markup::Style& style = markup.Now();
        const Font::Character& c = font_.Get(character, style.isBold);
        // Only letters of one face and size are kerned with each other.
        const bool isJoined = face_ == c.face && size_ == style.size;
        const FontPair& pair = font_.GetPair(isJoined ? before_ : 0, character, style.isBold);
        const float x = x_ + pair.kerning * style.size, advance = c.advance * style.size;
        x_ = x + advance;
        face_ = c.face;
        size_ = style.size;
        if (!c.IsAccent()) before_ = character;
        return {uint32_t(markup.offset),
                character,
                c.face,
                c.glyph,
                x,
                advance,
                style.size,
                pair.onLetter * style.size,
                style.color,
                style.hasColor,
                style.isItalic,
                IsSpace(character)};
    }
    void MoveBack(float distance) { x_ -= distance; }
    void BeginLine() {
        x_ = 0;
        before_ = 0;
    }

private:
    Font& font_;
    float x_ = 0;                   // where the last character ends
    char32_t before_ = 0;           // the last character that isn't an accent; 0 at the beginning of a line
    uint16_t face_ = Font::NoFace;  // the last character's face and size
    float size_ = 0;
};

}  // namespace

void TextLayout::Set(std::string_view text, const TextFormat& format, float width) {
    glyphs_.clear();
    lines_.clear();
    width_ = 0;
    lines_.push_back({0, 0, 0, 0, 0, 0, 0});
    Markup& markup = Read(text, format);
    Pen pen(format);
    while (markup.Next()) {
        if (markup.character == '\n') {
            EndLine(uint32_t(glyphs_.size()), uint32_t(markup.End()), format, false);
            pen.BeginLine();
            continue;
        }
        glyphs_.push_back(pen.Next(markup));
        // The 0.01 allows for rounding errors: a line must fit into the width that was measured for it.
        const auto exceeds = [&](const TextGlyph& last) { return last.x + last.advance > width + 0.01f && !last.isSpace; };
        while (exceeds(glyphs_.back()) && glyphs_.size() - lines_.back().first > 1) pen.MoveBack(Wrap(format));
    }
    EndLine(uint32_t(glyphs_.size()), uint32_t(text.size()), format, false);
    lines_.pop_back();
}

// Breaks the last line at the last place where that is allowed, or before its last character if there is none. Returns how far the
// characters of the new line have moved to the left.
float TextLayout::Wrap(const TextFormat& format) {
    const uint32_t first = lines_.back().first, last = uint32_t(glyphs_.size()) - 1;
    uint32_t at = last;
    while (at > first && !MayBreak(glyphs_[at - 1].character, glyphs_[at].character)) --at;
    if (at == first) at = last;
    EndLine(at, glyphs_[at].offset, format, true);
    const float distance = glyphs_[at].x;
    for (uint32_t i = at; i <= last; ++i) glyphs_[i].x -= distance;
    return distance;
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
    Markup& markup = Read(text, format);
    Pen pen(format);
    float longest = 0;
    while (markup.Next()) {
        if (markup.character == '\n') {
            pen.BeginLine();
            continue;
        }
        const TextGlyph glyph = pen.Next(markup);
        longest = std::max(longest, glyph.x + glyph.advance);
    }
    return longest;
}

float TextLayout::HeightOf(std::string_view text, const TextFormat& format, float width) {
    static auto* layout = new TextLayout;  // one for all measurements, so that its memory is reused
    layout->Set(text, format, width);
    return layout->Height();
}
