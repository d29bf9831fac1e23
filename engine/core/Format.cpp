/*
 * Writes values into a text with placeholders. FormatList scans the text, picks a value by its
 * index and pads what FormatValue::Text gives for it. A number with a form goes to WriteNumber,
 * which handles the letter forms and leaves the rest to WritePicture. Apart from hexadecimal, both
 * turn the number into a Decimal and let its Write do the rounding, padding and grouping. Write
 * changes the Decimal, so a new one is built for each output.
 */
#include "engine/core/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"

namespace {
// A number as decimal digits: 0.digits times ten to the power of `point`. These are rounded, so 2.675 becomes 2.68, though the double is smaller.
struct Decimal {
    bool isNegative = false;
    // Holds neither sign nor leading zeros. Empty means zero, and `point` then has no meaning.
    std::string digits;
    int point = 0;

    explicit Decimal(int64_t number) : isNegative(number < 0), digits(std::to_string(number)) {
        if (isNegative) digits.erase(0, 1);
        if (number == 0) digits.clear();
        point = static_cast<int>(digits.size());
    }
    // Without a precision, to_chars gives the fewest digits that read back as the same T, so 0.1f
    // yields just 1 and not the longer digits it would have as a double.
    template <std::floating_point T>
    explicit Decimal(T number) : isNegative(number < 0) {
        if (number == 0) return;
        char text[64];
        const auto end = std::to_chars(text, text + sizeof text, std::abs(number), std::chars_format::scientific).ptr;
        const char* exponent = std::find(text, end, 'e');
        for (const char* c = text; c < exponent; ++c)
            if (*c != '.') digits += *c;
        // from_chars accepts a minus but no plus, so a plus is skipped. The text has one digit
        // before its point and `digits` has none, hence the increment: 2.5e+01 becomes 25 with
        // point 2.
        std::from_chars(exponent[1] == '+' ? exponent + 2 : exponent + 1, end, point);
        ++point;
    }

    // Rounds halves away from zero.
    void Round(int decimals) {
        // The number of leading digits that survive. It is negative when even the first digit lies
        // beyond the place after the last decimal, and the number then becomes zero.
        const int kept = point + decimals;
        if (kept >= static_cast<int>(digits.size())) return;
        const bool isUp = kept >= 0 && digits[kept] >= '5';
        digits.resize(std::max(kept, 0));
        if (!isUp) return;
        while (!digits.empty() && digits.back() == '9') digits.pop_back();
        if (!digits.empty()) {
            ++digits.back();
            return;
        }
        // Either all kept digits were nines or none was kept. With one decimal, 9.99 goes from 999
        // to 1 and point 2, which is 10; with none, 0.6 becomes 1.
        digits = "1";
        ++point;
    }

    std::string Write(int integers, int decimals, int mostDecimals, bool isGrouped) {
        // Rounding comes first because it can raise `point` or leave no digits. Trailing zeros
        // then go, so that the digits left tell how many decimals are needed.
        Round(mostDecimals);
        while (!digits.empty() && digits.back() == '0') digits.pop_back();
        // Places outside the digits read as zero, which gives both the padding in front and the
        // zeros behind: 7 with three integers reads places -2, -1 and 0 as 007.
        const auto digit = [&](int place) { return place >= 0 && place < static_cast<int>(digits.size()) ? digits[place] : '0'; };
        // A negative number that rounds to nothing loses its sign, so -0.004 with two decimals is
        // 0.00.
        std::string out = isNegative && !digits.empty() ? "-" : "";
        for (int left = std::max(digits.empty() ? 0 : point, integers); left > 0; --left) {
            out += digit(point - left);
            if (isGrouped && left > 1 && left % 3 == 1) out += ',';
        }
        // The inner max keeps the upper bound from falling below the lower one, which std::clamp
        // doesn't allow.
        const int given = std::clamp(static_cast<int>(digits.size()) - point, decimals, std::max(mostDecimals, decimals));
        if (digits.empty() ? decimals > 0 : given > 0) out += '.';
        for (int i = 0; i < (digits.empty() ? decimals : given); ++i) out += digit(point + i);
        return out;
    }
};

// Formats by a pattern: 0 is a digit that is always shown, # one shown if needed, a comma separates thousands. Text before and after is copied.
std::string WritePicture(Decimal number, std::string_view form) {
    const size_t first = form.find_first_of("0#");
    // Without a digit place the form itself is the result and the number isn't shown.
    if (first == form.npos) return std::string(form);
    const size_t last = form.find_last_of("0#");
    const std::string_view picture = form.substr(first, last - first + 1);
    const size_t point = std::min(picture.find('.'), picture.size());
    const std::string_view whole = picture.substr(0, point), fraction = picture.substr(point);
    const size_t firstZero = whole.find('0'), lastZero = fraction.rfind('0');
    const auto places = [](std::string_view part) { return static_cast<int>(part.size() - std::ranges::count(part, ',')); };
    const int integers = firstZero == whole.npos ? 0 : places(whole.substr(firstZero));
    // The fraction starts with its point, so the index of its last 0 is also the count of decimals
    // always shown: .0# gives 1, and at most 2.
    const int decimals = lastZero == fraction.npos ? 0 : static_cast<int>(lastZero);
    const int mostDecimals = fraction.empty() ? 0 : static_cast<int>(fraction.size()) - 1;
    std::string out(form.substr(0, first));
    out += number.Write(integers, decimals, mostDecimals, whole.find(',') != whole.npos);
    return out.append(form.substr(last + 1));
}

// Expects a form that isn't empty, since it reads form[0].
template <class T>
std::string WriteNumber(T number, std::string_view form) {
    if constexpr (std::is_floating_point_v<T>)
        if (!std::isfinite(number)) return std::isnan(number) ? "NaN" : number > 0 ? "Infinity" : "-Infinity";
    std::optional<int> digits;
    if (form.size() > 1) digits = Numbers::ParseInt(form.substr(1));
    // Limits the length of the output: F200 writes 99 decimals.
    if (digits) *digits = std::clamp(*digits, 0, 99);
    if (digits || form.size() == 1) {
        Decimal decimal(number);
        switch (form[0]) {
            case 'D':
            case 'd': return decimal.Write(std::max(1, digits.value_or(1)), 0, 0, false);
            case 'F':
            case 'f': return decimal.Write(1, digits.value_or(2), digits.value_or(2), false);
            case 'P':
            // Moving the point multiplies by 100 without a floating-point error: 0.256 has point
            // 0, then 2, and gives 25.60 %.
            case 'p': decimal.point += 2; return decimal.Write(1, digits.value_or(2), digits.value_or(2), true) + " %";
            case 'X':
            case 'x': {
                if constexpr (std::is_integral_v<T>) {
                    // A negative number is written as 32 bits if it fits, else as 64.
                    const uint64_t bits = number < 0 && number >= INT32_MIN ? static_cast<uint32_t>(number) : static_cast<uint64_t>(number);
                    char text[20];
                    std::string out(text, std::to_chars(text, text + sizeof text, bits, 16).ptr);
                    if (form[0] == 'X') out = Strings::Upper(out);
                    const size_t width = digits.value_or(1);
                    return out.size() < width ? std::string(width - out.size(), '0') + out : out;
                }
                // A float or double has no hexadecimal form and is treated as a pattern, so x4
                // comes out as the plain text x4.
                break;
            }
            default: break;
        }
    }
    return WritePicture(Decimal(number), form);
}
}  // namespace

std::string FormatValue::Text(std::string_view form) const {
    return std::visit(
        [&](const auto& value) -> std::string {
            using T = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<T, std::string>) return value;
            else if (!form.empty()) return WriteNumber(value, form);
            else if constexpr (std::is_integral_v<T>) return std::to_string(value);
            else return Numbers::ToText(value);
        },
        value_);
}

std::string FormatList(std::string_view text, std::span<const FormatValue> values) {
    std::string out;
    out.reserve(text.size() + 16);
    for (size_t at = 0; at < text.size();) {
        const char c = text[at];
        // Doubled braces are tested before placeholders, so {{0}} gives {0} and not a value.
        if ((c == '{' || c == '}') && at + 1 < text.size() && text[at + 1] == c) {
            out += c;
            at += 2;
            continue;
        }
        // Anything but an opening brace gets npos too, so ordinary characters and a lone closing
        // brace are copied below.
        const size_t end = c == '{' ? text.find('}', at) : text.npos;
        if (end == text.npos) {
            out += c;
            ++at;
            continue;
        }
        std::string_view place = text.substr(at + 1, end - at - 1), form;
        // The form is split off before the comma is looked for, so the comma in {0:#,0} isn't
        // taken for a width.
        if (const size_t colon = place.find(':'); colon != place.npos) {
            form = place.substr(colon + 1);
            place = place.substr(0, colon);
        }
        const size_t comma = std::min(place.find(','), place.size());
        const auto index = Numbers::ParseInt(place.substr(0, comma));
        // A missing width counts as 0, which never pads, while one that can't be parsed leaves the
        // optional empty and the placeholder as written.
        const auto width = comma < place.size() ? Numbers::ParseInt(place.substr(comma + 1)) : 0;
        if (!index || !width || *index < 0 || *index >= static_cast<int>(values.size())) {
            // Only the brace is copied. Scanning goes on right after it, so a valid placeholder
            // further on is still found.
            out += c;
            ++at;
            continue;
        }
        const std::string value = values[*index].Text(form);
        // The cap keeps a huge width from filling the output with spaces. For {1,5:F1} and 2.5 the
        // value is 2.5, so two spaces go in front.
        const int missing = std::min(std::abs(*width), 1000) - Strings::Length(value);
        if (missing > 0 && *width > 0) out.append(missing, ' ');
        out += value;
        if (missing > 0 && *width < 0) out.append(missing, ' ');
        at = end + 1;
    }
    return out;
}
