// Reads the characters of a text one by one, each with the style that the text's tags give it.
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

    // Without `hasTags`, tags are read as text.
    void Begin(std::string_view text, const Style& plain, bool hasTags);
    // Reads the next character. False at the end of the text. "\r\n" and '\r' are read as one '\n', a letter and its accent as one
    // character if there is such a one.
    bool Next();

    char32_t character = 0;
    size_t offset = 0;                         // where the character begins in the text, in bytes
    size_t End() const { return place_; }      // offset of the byte after the character
    const Style& Now() const { return now_; }  // an accent has its letter's style, also after a tag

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
    Style plain_{}, style_{}, now_{};
    std::vector<Open> open_;
};

// Reads "#RRGGBB", "#RRGGBBAA" or the name of a colour, such as "red".
std::optional<Color32> ParseColor(std::string_view text);
