// Faces that draw and measure characters: one family in its weights, and what stands in for missing characters.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

struct FontFace;

enum class FontStyle : uint8_t { Normal, Bold, Italic, BoldAndItalic };
ENUM_NAMES(FontStyle)

class Font : public Object {
    OBJECT(Font, void)
public:
    // By name; the interface's own one for any other. Lives for the whole run.
    static Asset<Font> Find(std::string_view name);
    static Font& Default();

    // Sizes are the height of a full-width character, in units. No kerning and no ligatures: a width is the sum of
    // its characters.
    float Advance(char32_t character, float size, FontStyle style = FontStyle::Normal);
    float Width(std::string_view text, float size, FontStyle style = FontStyle::Normal);  // one line, no markup

    // All fonts share them, so that a line keeps its place whatever stands in it.
    static constexpr float Ascent = 0.98f, Descent = 0.22f, LineHeight = Ascent + Descent;  // times the size

    // For GlyphStore.
    struct Character {
        float advance = -1;     // of size 1; below 0 while unknown
        uint16_t face = 0;
        uint16_t glyph = 0;
    };
    const Character& Get(char32_t character, bool bold);

protected:
    Font() = default;
    ~Font() override;

private:
    struct Page {
        Character characters[256];
    };
    const Character& Load(Character& slot, char32_t character, bool bold);
    std::vector<uint16_t> faces_[2];                // regular and bold, the stand-ins after their own
    std::unique_ptr<Page> pages_[2][0x1100];
};
