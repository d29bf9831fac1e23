// The interface through which widgets read the text tables.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Format.h"
#include "engine/core/Object.h"

namespace Vyxo {

// TextManager implements it and sets itself as the current one when it wakes, before its tables are loaded.
class TextSource {
public:
    virtual ~TextSource() = default;
    virtual std::string GetGUIText(std::string_view textKey) = 0;  // the key as templates write it: "key" or "key(a,b)"
    virtual std::string GetText(std::string_view textKey, std::span<const FormatValue> arguments) = 0;

    static inline Ref<TextSource> current;
};

// A key with arguments is passed as one text, "key(a,b)". Within an argument, a backslash stands before each comma and backslash,
// and before blanks at its ends, which would otherwise be trimmed.
struct KeyWithArguments {
    std::string key;
    std::vector<std::string> arguments;

    std::string Join() const;  // only the key if there are no arguments
    // False when the text has no "(...)" at its end.
    static bool Split(std::string_view text, KeyWithArguments& result);
};

template <class... Arguments>
std::string JoinKey(std::string_view key, const Arguments&... arguments) {
    return KeyWithArguments{std::string(key), {FormatValue(arguments).Text()...}}.Join();
}

}  // namespace Vyxo
