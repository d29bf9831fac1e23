/*
 * Takes UTF-8 texts apart and builds new ones. Length, Cut, Trim and the comparison of kana step
 * through a text with Next, which moves a byte position by a whole character, while Split, Words
 * and Replace search for bytes. Words gives views into the caller's text, which must outlive them;
 * the other functions that give texts return copies.
 */
#include "engine/core/Strings.h"

#include <wctype.h>

#include <algorithm>

#include "engine/core/Utf8.h"

namespace {
int Units(char32_t character) { return character > 0xFFFF ? 2 : 1; }

// Turns each character into exactly one character and writes it anew, so the result may differ in
// bytes from the text's length, and bytes that are no character come out as U+FFFD.
template <class Change>
std::string Changed(std::string_view text, Change change) {
    // This locale ships with the C library. If it is missing, only ASCII letters are changed.
    static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    std::string out;
    out.reserve(text.size());
    for (size_t at = 0; at < text.size();) {
        const char32_t character = Strings::Next(text, at);
        Strings::Append(out, locale || character < 0x80 ? static_cast<char32_t>(change(character, locale)) : character);
    }
    return out;
}

// Small kana in the first group stand just before their normal forms: 0x30A1 becomes 0x3041 and
// then 0x3042.
char32_t PlainKana(char32_t c) {
    if (c >= 0x30A1 && c <= 0x30F6) c -= 0x60;  // katakana to hiragana
    switch (c) {
        case 0x3041:
        case 0x3043:
        case 0x3045:
        case 0x3047:
        case 0x3049:
        case 0x3063:
        case 0x3083:
        case 0x3085:
        case 0x3087:
        case 0x308E: return c + 1;
        case 0x3095: return 0x304B;
        case 0x3096: return 0x3051;
        default: return c;
    }
}
}  // namespace

namespace Strings {

char32_t Next(std::string_view text, size_t& at) { return Utf8::Next(text, at); }
void Append(std::string& text, char32_t character) { Utf8::Append(text, character); }

int Length(std::string_view text) {
    int length = 0;
    for (size_t at = 0; at < text.size();) length += Units(Next(text, at));
    return length;
}

std::string Cut(std::string_view text, int from, int count) {
    from = std::max(from, 0);
    // In 64 bits, since the default count, INT_MAX, plus `from` could overflow an int.
    const int64_t end = int64_t(from) + std::max(count, 0);
    size_t begin = text.size(), stop = text.size();
    int place = 0;
    for (size_t at = 0; at < text.size();) {
        const size_t start = at;
        const int next = place + Units(Next(text, at));
        // While `begin` equals the size, no start is found yet. In "a", an emoji and "b", the
        // emoji covers units 1 and 2, so a cut from 2 leaves it out and begins at "b".
        if (place >= from && begin == text.size()) begin = start;
        if (next > end) {
            stop = start;
            break;
        }
        place = next;
    }
    // `stop` can lie before `begin` when the range falls inside one character; the result is then
    // empty.
    return std::string(text.substr(begin, stop > begin ? stop - begin : 0));
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string out;
    out.reserve(text.size());
    for (size_t at = 0; at < text.size();) {
        char32_t character = Next(text, at);
        if (character > 0xFFFF) {
            // U+1F600 leaves 0xF600 here, whose upper bits give 0xD83D and whose lower ten give
            // 0xDE00.
            character -= 0x10000;
            out += static_cast<char16_t>(0xD800 + (character >> 10));
            character = 0xDC00 + (character & 0x3FF);
        }
        out += static_cast<char16_t>(character);
    }
    return out;
}

std::string FromUtf16(std::u16string_view text) {
    std::string out;
    out.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        const char32_t unit = text[i];
        // A high half takes the low half behind it along with ++i, so the loop doesn't meet that
        // one again. An unpaired half fits neither branch and adds nothing.
        if (unit < 0xD800 || unit > 0xDFFF) Append(out, unit);
        else if (unit < 0xDC00 && i + 1 < text.size() && text[i + 1] >= 0xDC00 && text[i + 1] <= 0xDFFF)
            Append(out, 0x10000 + ((unit - 0xD800) << 10) + (text[++i] - 0xDC00));
    }
    return out;
}

bool IsSpace(char32_t c) {
    return c == ' ' || (c >= 9 && c <= 13) || c == 0x85 || c == 0xA0 || c == 0x1680 || (c >= 0x2000 && c <= 0x200A) || c == 0x2028 || c == 0x2029 ||
           c == 0x202F || c == 0x205F || c == 0x3000;
}

std::string Trim(std::string_view text) {
    size_t begin = text.size(), end = 0;
    for (size_t at = 0; at < text.size();) {
        const size_t start = at;
        if (IsSpace(Next(text, at))) continue;
        begin = std::min(begin, start);
        end = at;
    }
    return std::string(text.substr(begin, end > begin ? end - begin : 0));
}

std::string WithoutEnd(std::string_view text, std::string_view end) {
    if (text.ends_with(end)) text.remove_suffix(end.size());
    return std::string(text);
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    size_t begin = 0;
    // Empty parts are kept: "a,,b" gives "a", "" and "b". An empty separator gives the whole text
    // as one part, as find would match it without moving on.
    for (size_t at; !separator.empty() && (at = text.find(separator, begin)) != text.npos; begin = at + separator.size())
        parts.emplace_back(text.substr(begin, at - begin));
    parts.emplace_back(text.substr(begin));
    return parts;
}

std::vector<std::string_view> Words(std::string_view line) {
    constexpr std::string_view blanks = " \t\r\n";
    std::vector<std::string_view> words;
    // A '#' begins a comment only where a word would begin, so a#b is one word.
    for (size_t from; (from = line.find_first_not_of(blanks)) != line.npos && line[from] != '#';) {
        const bool isQuoted = line[from] == '"';
        line.remove_prefix(isQuoted ? from + 1 : from);
        // Without a closing quotation mark, the word runs to the end of the line.
        const size_t end = std::min(isQuoted ? line.find('"') : line.find_first_of(blanks), line.size());
        words.push_back(line.substr(0, end));
        line.remove_prefix(isQuoted ? std::min(end + 1, line.size()) : end);
    }
    return words;
}

std::string Replace(std::string_view text, std::string_view what, std::string_view by) {
    std::string out;
    size_t begin = 0;
    // The search goes on behind the replaced part, so inserted text isn't searched again and
    // replacing "a" by "aa" comes to an end.
    for (size_t at; !what.empty() && (at = text.find(what, begin)) != text.npos; begin = at + what.size())
        out.append(text.substr(begin, at - begin)).append(by);
    return out.append(text.substr(begin));
}

std::string Quoted(std::string_view text) { return "\"" + std::string(text) + "\""; }

std::string Upper(std::string_view text) {
    return Changed(text, [](wint_t c, locale_t locale) { return c < 0x80 ? (c >= 'a' && c <= 'z' ? c - 32 : c) : towupper_l(c, locale); });
}
std::string Lower(std::string_view text) {
    return Changed(text, [](wint_t c, locale_t locale) { return c < 0x80 ? (c >= 'A' && c <= 'Z' ? c + 32 : c) : towlower_l(c, locale); });
}
bool EqualIgnoringCase(std::string_view a, std::string_view b) { return a == b || Lower(a) == Lower(b); }

int CompareKana(std::string_view a, std::string_view b) {
    size_t i = 0, j = 0;
    while (i < a.size() && j < b.size()) {
        const char32_t x = PlainKana(Next(a, i)), y = PlainKana(Next(b, j));
        if (x != y) return x < y ? -1 : 1;
    }
    if (i < a.size() || j < b.size()) return i < a.size() ? 1 : -1;
    // The readings are equal here, so the bytes decide: hiragana ka comes before katakana ka, and
    // the order stays definite for sorting.
    return a.compare(b);
}

}  // namespace Strings
