// Reads values out of texts from a place on. Each reader answers how many characters it took; 0 when nothing valid stands
// there, and the value is then zero.
#pragma once
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Ovra::Live::UtilTervel {

size_t ParseInt(std::string_view s, size_t offset, int& result);
size_t ParseHex(std::string_view s, size_t offset, int& result);
size_t ParseDouble(std::string_view s, size_t offset, double& result);  // with an exponent only as e+9 or e-9
size_t ParseFloat(std::string_view s, size_t offset, float& result);
size_t GetToken(std::string_view s, size_t offset, std::string_view delimiters, std::string& token);  // up to the next delimiter

size_t IndexOfNotAny(std::string_view s, std::string_view values, size_t offset);  // the text's length when there is none
size_t GetBlankLength(std::string_view s, size_t offset, bool includeCrLf);
std::string_view GetPathNodeName(std::string_view path);  // behind the last slash

// "%d" whole, "%x" hexadecimal, "%f" and "%g" with fractions, "%s" text up to what follows, "%%" a percent sign. Ends where
// the text doesn't fit.
using Scanned = std::variant<int, float, double, std::string>;
size_t ScanFormat(std::string_view s, size_t offset, std::string_view format, std::vector<Scanned>& list);

}  // namespace Ovra::Live::UtilTervel
