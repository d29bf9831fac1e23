#include "ui/core/LineBreaks.h"

#include <algorithm>
#include <utility>

#include "engine/core/Strings.h"

namespace Vyxo {
namespace {

// Punctuation and signs, the closing bracket, the prolonged sound mark and small kana.
constexpr std::u32string_view NeverFirst = U"、。☆★!?♪」～ー・ァィゥェォッャュョヮヵヶぁぃぅぇぉっゃゅょ";

struct Character {
    char32_t code;
    std::string_view text;
    float width;
};

bool IsLetter(char32_t c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
bool IsDigit(char32_t c) { return c >= '0' && c <= '9'; }

// How many characters at the end of a line must move to the next line.
size_t Carried(const std::vector<Character>& line) {
    if (line.empty()) return 0;
    const char32_t last = line.back().code;
    if (last == U'「') return 1;
    bool (*const isSame)(char32_t) = IsLetter(last) ? IsLetter : IsDigit(last) ? IsDigit : nullptr;
    if (!isSame) return 0;
    size_t run = 1;
    while (run < line.size() && isSame(line[line.size() - run - 1].code)) ++run;
    return run == line.size() ? 0 : run;  // a run that fills the whole line is cut
}

std::string Join(const std::vector<Character>& characters, size_t count) {
    std::string text;
    for (size_t i = 0; i < count; ++i) text += characters[i].text;
    return text;
}

}  // namespace

std::vector<std::string> LineBreaks::Wrap(std::string_view text, const TextFormat& format, float width) {
    TextLayout layout;
    layout.Set(text, format);
    auto glyph = layout.Glyphs().begin();

    std::vector<std::string> lines;
    std::vector<Character> line;
    float used = 0;  // the width since the line's beginning, or since the latest line feed in it
    float end = 0;   // of the last glyph
    for (size_t at = 0; at < text.size();) {
        const size_t from = at;
        Character c{Strings::Next(text, at), {}, 0};
        c.text = text.substr(from, at - from);
        for (; glyph != layout.Glyphs().end() && glyph->offset < at; ++glyph) {
            if (glyph->x == 0) end = 0;  // it follows a line feed
            c.width += glyph->x + glyph->advance - std::exchange(end, glyph->x + glyph->advance);
        }

        if (used + c.width > width) {
            const size_t carried = Carried(line), kept = line.size() - carried;
            lines.push_back(Join(line, kept));
            line.erase(line.begin(), line.begin() + kept);
            used = 0;
            for (const Character& moved : line) used += moved.width;
        }
        if (line.empty()) {
            if (c.code == ' ') continue;
            if (!lines.empty() && NeverFirst.find(c.code) != NeverFirst.npos) {
                lines.back() += c.text;
                continue;
            }
        }
        line.push_back(c);
        used = c.code == '\n' ? 0 : used + c.width;
    }
    if (!line.empty()) lines.push_back(Join(line, line.size()));
    return lines;
}

}  // namespace Vyxo
