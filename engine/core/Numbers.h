// Numbers in texts, the same in every country: a point, no separators. Reading takes the whole text, white space
// around it aside, or gives none; so does what the type cannot hold.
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

// As few digits as read back to the same number; without an exponent from 0.00001 to 1e15.
std::string ToText(float number);
std::string ToText(double number);

std::string General(float number);  // at most 7 digits

}  // namespace Numbers
