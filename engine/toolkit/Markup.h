// Reads a text character by character, with the style that its tags give each of them.
#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Vector.h"

class Markup {
public:
    struct Style {
        float size;
        bool isBold, isItalic;
        bool hasColor = false;
        Color32 color;
    };

    // Without tags the whole text is read as it stands.
    void Begin(std::string_view text, const Style& plain, bool hasTags);
    // False at the end. "\r\n" comes as one '\n'.
    bool Next();

    char32_t character = 0;
    size_t offset = 0;  // of the character, in bytes
    size_t End() const { return place_; }  // of the byte behind it
    const Style& Now() const { return style_; }

private:
    enum class Kind : uint8_t { Bold, Italic, Size, Color };
    struct Open {
        Kind kind;
        float size;
        Color32 color;
    };
    bool TakeTag();

    std::string_view text_;
    size_t place_ = 0;
    bool hasTags_ = false;
    Style plain_{}, style_{};
    std::vector<Open> open_;
};

// "#RRGGBB", "#RRGGBBAA" or a name.
std::optional<Color32> ParseColor(std::string_view text);
