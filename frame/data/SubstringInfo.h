// A part of a text with its markup.
#pragma once
#include <string>
#include <string_view>

namespace Ovra {

namespace TextParserDef {
constexpr std::string_view DEFAULT_COLOR = "default_color", DEFAULT_SIZE = "default_size";
}

struct TextAttribute {
    std::string color{TextParserDef::DEFAULT_COLOR};
    std::string size{TextParserDef::DEFAULT_SIZE};
    bool IsBold = false, IsItalic = false;
};

struct SubstringInfo {
    int StartsAt = 0;
    std::string TagSuffix;
    Ovra::TextAttribute TextAttribute;
};

}  // namespace Ovra
