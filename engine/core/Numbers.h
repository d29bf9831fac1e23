// Numbers as text, in the same form for every language: a decimal point, no separators. Parsing ignores white space around the
// number. The result is empty if the text contains anything else, or if the number is too large for the type.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Numbers {

std::optional<int32_t> ParseInt(std::string_view text);
std::optional<int64_t> ParseLong(std::string_view text);
std::optional<uint32_t> ParseHex(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);

// The fewest digits that give the same number when read back. Absolute values from 0.00001 to below 1e15 have no exponent.
std::string ToText(float number);
std::string ToText(double number);

std::string General(float number);  // at most 7 significant digits

}  // namespace Numbers
