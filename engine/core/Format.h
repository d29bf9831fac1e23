// Replaces placeholders in a text by values: Format("{0:D3} of {1,5:F1}", 7, 2.5f).
// A placeholder is {n}, {n,width}, {n:form} or {n,width:form}; a negative width aligns left; {{ and }} stand for single braces.
// Forms: D3 (padded with zeros), F2 (decimals), P1 (percent), x4 (hexadecimal), or a pattern such as 000, 0.0# or #,0.
// For a text, the form is ignored. Braces that aren't a placeholder, or whose value is missing, stay as written.
#pragma once
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <variant>

// The value for a placeholder: a number, a flag or a text.
class FormatValue {
public:
    FormatValue(std::integral auto number) : value_(static_cast<int64_t>(number)) {}
    FormatValue(bool flag) : value_(std::string(flag ? "True" : "False")) {}
    FormatValue(float number) : value_(number) {}
    FormatValue(double number) : value_(number) {}
    FormatValue(std::string text) : value_(std::move(text)) {}
    FormatValue(std::string_view text) : value_(std::string(text)) {}
    FormatValue(const char* text) : value_(std::string(text)) {}

    std::string Text(std::string_view form = {}) const;

private:
    std::variant<int64_t, float, double, std::string> value_;
};

std::string FormatList(std::string_view text, std::span<const FormatValue> values);

template <class... Values>
std::string Format(std::string_view text, const Values&... values) {
    const std::initializer_list<FormatValue> list{FormatValue(values)...};
    return FormatList(text, {list.begin(), list.size()});
}
