// Reads values from texts, beginning at an offset. The Parse functions, GetToken and ScanFormat return how many characters they have
// used. Without a valid value, the Parse functions return 0 and set `result` to 0.
#pragma once
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Ovra::Live::UtilTervel {

size_t ParseInt(std::string_view s, size_t offset, int& result);
size_t ParseHex(std::string_view s, size_t offset, int& result);
size_t ParseDouble(std::string_view s, size_t offset, double& result);  // an exponent must have a sign: 1e+9
size_t ParseFloat(std::string_view s, size_t offset, float& result);
size_t GetToken(std::string_view s, size_t offset, std::string_view delimiters, std::string& token);  // the text before a delimiter, or ""

size_t IndexOfNotAny(std::string_view s, std::string_view values, size_t offset);  // the text's length if only characters of `values` follow
size_t GetBlankLength(std::string_view s, size_t offset, bool includeCrLf);        // the offset after the blanks, in spite of its name
std::string_view GetPathNodeName(std::string_view path);                           // the part after the last slash

// Reads "%d" as int, "%x" as hexadecimal int, "%f" as float, "%g" as double, "%s" as text up to what follows in `format`, and
// "%%" as a percent sign. Stops where the text doesn't match.
using Scanned = std::variant<int, float, double, std::string>;
size_t ScanFormat(std::string_view s, size_t offset, std::string_view format, std::vector<Scanned>& list);

}  // namespace Ovra::Live::UtilTervel
