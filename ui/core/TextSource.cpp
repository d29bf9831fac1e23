#include "ui/core/TextSource.h"

namespace Vyxo {
namespace {
bool IsBlank(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }
}  // namespace

std::string KeyWithArguments::Join() const {
    if (arguments.empty()) return key;
    std::string text = key + "(";
    for (const std::string& argument : arguments) {
        if (&argument != &arguments.front()) text += ',';
        for (size_t i = 0; i < argument.size(); ++i) {
            const char c = argument[i];
            if (c == ',' || c == '\\' || (IsBlank(c) && (i == 0 || i + 1 == argument.size()))) text += '\\';
            text += c;
        }
    }
    return text + ")";
}

bool KeyWithArguments::Split(std::string_view text, KeyWithArguments& result) {
    const size_t open = text.find('(');
    if (open == text.npos || text.back() != ')') return false;
    result.key = text.substr(0, open);
    result.arguments = {""};
    size_t kept = 0;  // the argument's length without unescaped blanks at its end
    const auto finish = [&] { result.arguments.back().resize(kept); };
    for (size_t i = open + 1; i + 1 < text.size(); ++i) {
        std::string& argument = result.arguments.back();
        if (text[i] == ',') {
            finish();
            result.arguments.emplace_back();
            kept = 0;
        } else if (text[i] == '\\' && i + 2 < text.size()) {
            argument += text[++i];
            kept = argument.size();
        } else if (!IsBlank(text[i])) {
            argument += text[i];
            kept = argument.size();
        } else if (!argument.empty()) {
            argument += text[i];
        }
    }
    finish();
    return true;
}

}  // namespace Vyxo
