// Reads and writes the characters of UTF-8 texts.
#pragma once
#include <string>
#include <string_view>

namespace Utf8 {

// The character that begins at byte `place`; moves `place` behind it. Each invalid byte reads as U+FFFD.
inline char32_t Next(std::string_view text, size_t& place) {
    const auto byte = [&](size_t i) { return uint8_t(text[i]); };
    const uint8_t first = byte(place);
    if (first < 0x80) return text[place++];
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    if (first < 0xC2 || first > 0xF4 || place + more >= text.size()) return ++place, U'\uFFFD';
    char32_t character = first & (0x3F >> more);
    for (int i = 1; i <= more; ++i) {
        if ((byte(place + i) & 0xC0) != 0x80) return ++place, U'\uFFFD';
        character = character << 6 | (byte(place + i) & 0x3F);
    }
    const bool isValid =
        more == 1 || (more == 2 ? character >= 0x800 && (character < 0xD800 || character > 0xDFFF) : character >= 0x10000 && character <= 0x10FFFF);
    if (!isValid) return ++place, U'\uFFFD';
    place += more + 1;
    return character;
}

// The byte at which the character before byte `place` begins.
inline size_t Before(std::string_view text, size_t place) {
    if (place == 0) return 0;
    size_t start = place - 1;
    while (start > 0 && place - start < 4 && (uint8_t(text[start]) & 0xC0) == 0x80) --start;
    size_t end = start;
    Next(text, end);
    return end == place ? start : place - 1;
}

inline void Append(std::string& text, char32_t c) {
    if (c < 0x80) {
        text += char(c);
        return;
    }
    const int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    text += char(uint8_t(0xFF00 >> (more + 1)) | c >> 6 * more);
    for (int i = more - 1; i >= 0; --i) text += char(0x80 | (c >> 6 * i & 0x3F));
}

inline size_t Count(std::string_view text) {
    size_t count = 0;
    for (size_t place = 0; place < text.size(); ++count) Next(text, place);
    return count;
}

}  // namespace Utf8
