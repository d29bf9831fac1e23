/*
 * Turns text into numbers and back, independent of the locale. The parsers share one template,
 * which accepts the whole trimmed text or returns nothing. ToText writes the fewest digits that
 * give the same value back, while General rounds to 7 digits.
 */
#include "engine/core/Numbers.h"

#include <charconv>
#include <cmath>

#include "engine/core/Strings.h"

namespace {
template <class T, class... How>
std::optional<T> Parse(std::string_view text, How... how) {
    const std::string trimmed = Strings::Trim(text);
    const char *begin = trimmed.data(), *end = begin + trimmed.size();
    // from_chars refuses a leading plus, so it is skipped. "+-5" keeps its plus and fails.
    if (end - begin > 1 && *begin == '+' && begin[1] != '-') ++begin;
    T number{};
    const auto [stop, error] = std::from_chars(begin, end, number, how...);
    if (stop != end || begin == end) return {};
    if constexpr (std::is_floating_point_v<T>) {
        // "Out of range" is also reported for numbers that are too close to zero. These become 0.
        if (error == std::errc::result_out_of_range) {
            const std::string_view digits(begin, end - begin);
            const size_t exponent = digits.find_first_of("eE");
            // The sign of the exponent decides: as a float, "1e-50" gives 0 and "1e50" nothing.
            // Without an exponent, the number is small if its first nonzero digit comes after the
            // point.
            const bool isSmall = exponent != digits.npos ? digits[exponent + 1] == '-' : digits.find_first_of("123456789") > digits.find('.');
            return isSmall ? std::optional<T>(T(0)) : std::nullopt;
        }
        // from_chars also reads "inf" and "nan".
        if (!std::isfinite(number)) return {};
    }
    if (error != std::errc()) return {};
    return number;
}

template <class T>
std::string Shortest(T number) {
    if (std::isnan(number)) return "NaN";
    if (number == 0) return "0";
    char text[64];
    const T size = std::abs(number);
    // 0.5 stays "0.5", but 1e15 becomes "1e+15" instead of a long row of zeros.
    const bool isPlain = size >= T(1e-5) && size < T(1e15);
    const auto result = std::to_chars(text, text + sizeof text, number, isPlain ? std::chars_format::fixed : std::chars_format::scientific);
    return std::string(text, result.ptr);
}
}  // namespace

namespace Numbers {

std::optional<int32_t> ParseInt(std::string_view text) { return Parse<int32_t>(text); }
std::optional<int64_t> ParseLong(std::string_view text) { return Parse<int64_t>(text); }
// Takes no prefix: "ff" gives 255, but "0xff" stops at the x and gives nothing.
std::optional<uint32_t> ParseHex(std::string_view text) { return Parse<uint32_t>(text, 16); }
std::optional<float> ParseFloat(std::string_view text) { return Parse<float>(text); }
std::optional<double> ParseDouble(std::string_view text) { return Parse<double>(text); }

std::string ToText(float number) { return Shortest(number); }
std::string ToText(double number) { return Shortest(number); }

std::string General(float number) {
    char text[32];
    // 16777216 becomes "1.677722e+07".
    const auto result = std::to_chars(text, text + sizeof text, number, std::chars_format::general, 7);
    return std::string(text, result.ptr);
}

}  // namespace Numbers
