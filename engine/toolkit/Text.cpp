/*
 * Lays out a string when it is needed, and answers questions about its size, its carets and its
 * mesh from that layout. Layout is the centre: it compares the present inputs with those of the
 * last layout and works only if they differ, so fields can be changed freely without notice. Each
 * new layout raises layoutNumber_, which NowLook combines with the other things a mesh depends on;
 * HasChanged compares that with what Build noted.
 */
#include "engine/toolkit/Text.h"

#include <algorithm>
#include <span>

#include "engine/core/Maths.h"
#include "engine/core/Placement.h"
#include "engine/toolkit/GlyphStore.h"
#include "engine/toolkit/TextMesh.h"

DESCRIBE(Text, FIELDS(text, font, size, style, anchor, lineFactor, wraps, cutsOff, hasMarkup, shrinks, smallestSize, shownCharacters))

TextFormat Text::Format() const { return {font.Get(), size, style, lineFactor, hasMarkup}; }

namespace {

// The width of the longest part without a space or line break.
float LongestWord(const TextLayout& layout) {
    float longest = 0, begin = 0;
    for (const TextGlyph& glyph : layout.Glyphs()) {
        const float end = glyph.x + glyph.advance;
        // A glyph at 0 starts a line. Without this, begin would still hold a place in the line
        // before.
        if (glyph.x == 0) begin = 0;
        if (glyph.isSpace) begin = end;
        longest = std::max(longest, end - begin);
    }
    return longest;
}

// Makes the lines narrower without adding any, so that they are about equally long.
void BreakEvenly(TextLayout& layout, std::string_view text, const TextFormat& format, float width) {
    constexpr size_t most = 8;  // texts with more lines look good without this
    constexpr float exact = 8;
    const size_t lines = layout.Lines().size();
    // A line that follows a line break in the text was not wrapped. If no line was, there is
    // nothing to even out.
    const auto isBroken = [&](const TextLine& line) { return line.offset > 0 && text[line.offset - 1] != '\n'; };
    if (lines > most || std::ranges::none_of(layout.Lines(), isBroken)) return;
    float least = std::max(LongestWord(layout), width / 2);
    // Bisects: width is always one that gives no more than the original lines, least is the lower
    // limit. From 400 with short words, 300 is tried first, and then 250 or 350.
    while (width - least > exact) {
        const float middle = (width + least) / 2;
        layout.Set(text, format, middle);
        (layout.Lines().size() > lines ? least : width) = middle;
    }
    // The last width tried may have given too many lines, so the layout is made again with the one
    // that is kept.
    layout.Set(text, format, width);
}

// As much of a line's beginning as fits, followed by dots.
std::string CutShort(const TextLayout& layout, const std::string& text, const TextFormat& format, float width) {
    constexpr const char* dots = "…";
    const float room = width - TextLayout::WidthOf(dots, format);
    // Some glyph must reach past the room, or last would point at no glyph. The caller ensures
    // this by calling only for a line that is wider than the width.
    const auto last = std::ranges::find_if(layout.Glyphs(), [=](const TextGlyph& glyph) { return glyph.x + glyph.advance > room; });
    return text.substr(0, last->offset) + dots;
}

}  // namespace

const TextLayout& Text::Layout() {
    const Rectangle* rect = Place().Rect();
    // Without wrapping or shrinking the size stays zero here, so that resizing the rectangle
    // causes no new layout.
    const Vector2 area = rect && (wraps || shrinks) ? rect->Size() : Vector2();
    const float width = wraps ? area.x : TextLayout::Unbounded;
    const Input now{Format(), width, shrinks ? area : Vector2(), smallestSize, shrinks, wraps && Fractions(anchor).x == 0.5f};
    // Number 0 forces the first layout, whatever laid_ holds by then.
    if (layoutNumber_ && laid_ == now && laidText_ == text) return layout_;

    laid_ = now;
    laidText_ = text;
    ++layoutNumber_;
    TextFormat format = now.format;
    layout_.Set(text, format, width);
    if (shrinks) {
        const auto fits = [&] { return layout_.Height() <= area.y + 0.01f && layout_.Width() <= area.x + 0.01f; };
        // If the text doesn't fit, takes the largest whole font size in which it does, or smallestSize if there is none.
        int low = int(smallestSize), high = int(std::ceil(size)) - 1;
        if (!fits()) {
            while (low < high) {
                // Rounded up, so that low = middle always advances: with 10 and 11 left, 11 is
                // tried. Rounded down, 10 would be tried for ever once it fits.
                const int middle = (low + high + 1) / 2;
                format.size = float(middle);
                layout_.Set(text, format, width);
                if (fits()) low = middle;
                else high = middle - 1;
            }
            // A size that is already below smallestSize is not enlarged: with 8 and 10, it stays
            // 8. The layout is then made again, since the last size tried may not be the one
            // chosen.
            format.size = std::min(size, float(low));
            layout_.Set(text, format, width);
            if (!wraps && layout_.Lines().size() == 1 && layout_.Width() > area.x + 0.01f)
                layout_.Set(CutShort(layout_, text, format, area.x), format);
        }
    }
    if (now.breaksEvenly) BreakEvenly(layout_, text, format, width);
    shownSize_ = format.size;
    return layout_;
}

float Text::PreferredWidth() { return TextLayout::WidthOf(text, Format()); }

float Text::PreferredHeight() {
    const Rectangle* rect = Place().Rect();
    // A shrunk layout would give the height at the reduced size, so with `shrinks` the text is
    // measured apart, in its full size.
    if (!shrinks && rect) return Layout().Height();
    return TextLayout::HeightOf(text, Format(), wraps && rect ? rect->Width() : TextLayout::Unbounded);
}

int Text::CharacterCount() { return int(Layout().Glyphs().size()); }
int Text::LineCount() { return int(Layout().Lines().size()); }
float Text::ShownSize() {
    Layout();
    return shownSize_;
}

size_t Text::ShownLines(float height) {
    // Bottoms count down from the top of the text. With bottoms at 30, 60 and 90 and a height of
    // 70, two lines are left.
    const auto& lines = Layout().Lines();
    size_t count = lines.size();
    if (cutsOff)
        while (count > 1 && lines[count - 1].bottom > height + 0.01f) --count;
    return count;
}

TextMesh Text::Shown(float pixels) {
    const Rectangle* rect = Place().Rect();
    const Rect area = rect ? rect->Local() : Rect();
    return {Layout(), ShownLines(area.height), anchor, area, Maths::ToColor32(color), pixels, shownCharacters};
}

Vector2 Text::CaretAt(size_t byte) {
    const TextLayout& layout = Layout();
    const auto& lines = layout.Lines();
    // Takes the last line that begins at or before the byte, so a byte at which a wrapped line
    // begins has its caret there and not at the end of the line above. A layout has at least one
    // line, even for an empty text.
    size_t i = lines.size() - 1;
    while (i > 0 && lines[i].offset > byte) --i;
    const TextLine& line = lines[i];
    const auto glyphs = std::span(layout.Glyphs()).subspan(line.first, line.end - line.first);
    // Glyphs are in the order of their bytes, as the search needs. A byte inside markup gets the
    // caret of the next glyph in the line or, if there is none, the line's end.
    const auto next = std::ranges::lower_bound(glyphs, byte, {}, &TextGlyph::offset);
    const float x = next != glyphs.end() ? next->x : glyphs.empty() ? 0 : glyphs.back().x + glyphs.back().advance;
    return Shown().Origin(line) + Vector2(x, -line.baseline);
}

size_t Text::ByteAt(Vector2 local) {
    const TextLayout& layout = Layout();
    const auto& lines = layout.Lines();
    // Searches only the lines that are shown. A point above them counts for the first, one below
    // them for the last.
    const TextMesh shown = Shown();
    size_t i = 0;
    while (i + 1 < shown.lines && local.y < shown.Origin(lines[i]).y - lines[i].bottom) ++i;
    const TextLine& line = lines[i];
    const float x = local.x - shown.Origin(line).x;
    for (uint32_t g = line.first; g < line.end; ++g) {
        const TextGlyph& glyph = layout.Glyphs()[g];
        // The middle of a glyph decides: with x at 10 and an advance of 8, points left of 14 give
        // this glyph, others a later one.
        if (glyph.advance > 0 && x < glyph.x + glyph.advance / 2) return glyph.offset;  // accents belong to the letter before them
    }
    // The point is right of the line's text. Returns where the line ends or, if it was wrapped, where the next line begins.
    if (i + 1 == lines.size()) return text.size();
    // Steps back over the line end, or the caret would appear in the next line: in "ab\r\ncd" the
    // next line begins at byte 4, and the result is 2.
    size_t next = lines[i + 1].offset;
    if (next > 0 && text[next - 1] == '\n') --next;
    if (next > 0 && text[next - 1] == '\r') --next;
    return next;
}

std::vector<Text::Stretch> Text::LinesBetween(size_t from, size_t to) {
    const TextMesh shown = Shown();
    std::vector<Stretch> stretches;
    for (const TextLine& line : Layout().Lines()) {
        const auto glyphs = std::span(Layout().Glyphs()).subspan(line.first, line.end - line.first);
        const auto first = std::ranges::lower_bound(glyphs, from, {}, &TextGlyph::offset);
        const auto last = std::ranges::lower_bound(glyphs, to, {}, &TextGlyph::offset);
        // Nothing of this line lies between the bytes, as in an empty line or if from isn't before
        // to. After this check, last[-1] exists.
        if (first >= last) continue;
        const float end = std::min(last[-1].x + last[-1].advance, line.width);  // without spaces that exceed the text's width
        // Nothing is left if only spaces hanging over the end of a wrapped line were chosen.
        if (end > first->x) stretches.push_back({shown.Origin(line) + Vector2(first->x, -line.baseline), end - first->x});
    }
    return stretches;
}

Text::Look Text::NowLook(float pixels) {
    // Brings layoutNumber_ up to date before it is read, so a changed text or rectangle shows up
    // in the comparison.
    Layout();
    return {layoutNumber_, GlyphStore::Number(), pixels, shownCharacters, anchor, cutsOff};
}

bool Text::HasChanged(float pixels) { return !(NowLook(pixels) == built_); }

Texture* Text::Build(ElementMesh& mesh, float pixels) {
    built_ = NowLook(pixels);  // noted before Shown requests glyphs: if this rearranges the glyph texture, the text is built again
    return Shown(pixels).AddTo(mesh);
}
