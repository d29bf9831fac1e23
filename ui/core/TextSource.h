// The text tables as the widgets see them.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Format.h"
#include "engine/core/Object.h"

namespace Vyxo {

// The text manager implements it and sets itself as the current one once its tables are there.
class TextSource {
public:
    virtual ~TextSource() = default;
    virtual std::string GetGUIText(std::string_view textKey) = 0;  // as layouts write it: "key" or "key(a,b)"
    virtual std::string GetText(std::string_view textKey, std::span<const FormatValue> arguments) = 0;

    static inline Ref<TextSource> current;
};

// A key with arguments travels as one text, "key(a,b)". Commas within an argument are written "\,", backslashes "\\",
// and so are blanks at its ends, which would be trimmed.
struct KeyWithArguments {
    std::string key;
    std::vector<std::string> arguments;

    std::string Join() const;  // the bare key without arguments
    // False when the text has no "(...)" at its end.
    static bool Split(std::string_view text, KeyWithArguments& result);
};

template <class... Arguments>
std::string JoinKey(std::string_view key, const Arguments&... arguments) {
    return KeyWithArguments{std::string(key), {FormatValue(arguments).Text()...}}.Join();
}

}  // namespace Vyxo
