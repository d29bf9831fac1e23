/*
 * Turns pieces of a text into numbers and words. The number readers first find where a value ends,
 * with IndexOfNotAny, and hand just that piece to Convert. ScanFormat walks through a text and a
 * format side by side and calls the same readers for its placeholders. Nothing is kept between
 * calls, so the caller adds the returned length to its offset to read on.
 */
#include "live/core/TextTervel.h"

#include <algorithm>
#include <charconv>

#include "engine/data/Files.h"

namespace Ovra::Live::UtilTervel {

namespace {

constexpr std::string_view Digits = "0123456789", HexDigits = "0123456789ABCDEFabcdef";

size_t SkipSign(std::string_view s, size_t at) { return at < s.size() && (s[at] == '+' || s[at] == '-') ? at + 1 : at; }

// Converts the whole text to a number. A leading plus sign and a trailing point are allowed.
template <class Number, class... Form>
bool Convert(std::string_view text, Number& result, Form... form) {
    // std::from_chars rejects a plus sign. What is removed here still counts in the caller's
    // length: ParseDouble reads "+12." as 12 with length 4.
    if (text.starts_with('+')) text.remove_prefix(1);
    if (text.ends_with('.')) text.remove_suffix(1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), result, form...);
    if (error == std::errc() && end == text.data() + text.size()) return true;
    result = 0;
    return false;
}

}  // namespace

size_t ParseInt(std::string_view s, size_t offset, int& result) {
    result = 0;
    const size_t end = IndexOfNotAny(s, Digits, SkipSign(s, offset));
    // The comparison must come first: substr throws if the offset is beyond the text. A lone sign
    // passes it, but fails in Convert.
    return end > offset && Convert(s.substr(offset, end - offset), result) ? end - offset : 0;
}

size_t ParseHex(std::string_view s, size_t offset, int& result) {
    result = 0;
    const size_t end = IndexOfNotAny(s, HexDigits, offset);
    // Unsigned, so that all eight digits fit: "FFFFFFFF" becomes -1. A value above 32 bits fails.
    uint32_t bits = 0;
    if (end <= offset || !Convert(s.substr(offset, end - offset), bits, 16)) return 0;
    result = int(bits);
    return end - offset;
}

size_t ParseDouble(std::string_view s, size_t offset, double& result) {
    result = 0;
    size_t end = IndexOfNotAny(s, Digits, SkipSign(s, offset));
    if (end < s.size() && s[end] == '.') end = IndexOfNotAny(s, Digits, end + 1);
    // The exponent counts only if a digit follows its sign. From "2e+" or "2e9", just the 2 is
    // read, with length 1.
    if (end + 1 < s.size() && s[end] == 'e' && SkipSign(s, end + 1) == end + 2)
        if (const size_t exponent = IndexOfNotAny(s, Digits, end + 2); exponent > end + 2) end = exponent;
    return end > offset && Convert(s.substr(offset, end - offset), result) ? end - offset : 0;
}

size_t ParseFloat(std::string_view s, size_t offset, float& result) {
    double value;
    const size_t length = ParseDouble(s, offset, value);
    result = float(value);
    return length;
}

size_t GetToken(std::string_view s, size_t offset, std::string_view delimiters, std::string& token) {
    const size_t end = s.find_first_of(delimiters, offset);
    // The delimiter isn't part of the length, so the caller must step over it. A last word with no
    // delimiter after it gives "" and 0.
    token = end == s.npos ? std::string_view() : s.substr(offset, end - offset);
    return token.size();
}

size_t IndexOfNotAny(std::string_view s, std::string_view values, size_t offset) { return std::min(s.find_first_not_of(values, offset), s.size()); }

size_t GetBlankLength(std::string_view s, size_t offset, bool includeCrLf) { return IndexOfNotAny(s, includeCrLf ? " \t\r\n" : " \t", offset); }

std::string_view GetPathNodeName(std::string_view path) { return Files::NameOf(path); }

size_t ScanFormat(std::string_view s, size_t offset, std::string_view format, std::vector<Scanned>& list) {
    list.clear();
    size_t at = offset, form = 0;
    // The first argument only selects the type. A failed reader leaves `at` where it is and adds
    // nothing.
    const auto take = [&]<class Number>(Number, size_t (*parse)(std::string_view, size_t, Number&)) {
        Number value;
        const size_t length = parse(s, at, value);
        if (length) list.emplace_back(value);
        at += length;
        return length > 0;
    };
    while (at < s.size() && form < format.size()) {
        const size_t place = format.find('%', form);
        // Text after the last placeholder is neither compared nor counted: "5 px" read with "%d
        // px" returns 1.
        if (place == format.npos || place + 1 == format.size()) break;
        const std::string_view literal = format.substr(form, place - form);
        if (s.substr(at, literal.size()) != literal) break;
        at += literal.size();
        form = place + 2;
        const char kind = format[place + 1];
        if (kind == '%') {
            if (at == s.size() || s[at] != '%') break;
            ++at;
        } else if (kind == 's') {
            // An empty `until` takes the whole rest. Otherwise the text found stays unread, and
            // the next round compares it as a literal.
            const std::string_view until = format.substr(form, format.find('%', form) - form);
            const size_t end = until.empty() ? s.size() : s.find(until, at);
            if (end == s.npos) break;
            list.emplace_back(std::string(s.substr(at, end - at)));
            at = end;
        } else if (!(kind == 'd'   ? take(0, ParseInt)
                     : kind == 'x' ? take(0, ParseHex)
                     : kind == 'f' ? take(0.0f, ParseFloat)
                                   : kind == 'g' && take(0.0, ParseDouble))) {
            break;
        }
    }
    return at - offset;
}

}  // namespace Ovra::Live::UtilTervel
