// Finds the glyph and width of each character, in normal and bold weight.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Vector.h"
#include "engine/toolkit/FontFaces.h"
#include "engine/toolkit/FontPairs.h"

enum class FontStyle : uint8_t { Normal, Bold, Italic, BoldAndItalic };
ENUM_NAMES(FontStyle)
constexpr bool IsBold(FontStyle style) { return style == FontStyle::Bold || style == FontStyle::BoldAndItalic; }
constexpr bool IsItalic(FontStyle style) { return style >= FontStyle::Italic; }

class Font : public Object {
    OBJECT(Font, void)
public:
    // `files` are names of font files. Each character is drawn with the first file that has it.
    static Asset<Font> Make(std::string name, std::vector<std::string> files, std::vector<std::string> boldFiles);
    static Font& Default();  // for texts that name no font

    // Fractions of the size, which is the height of a full-width character. All fonts share them, so that a line keeps its place
    // whatever characters it has.
    static constexpr float Ascent = 0.98f, Descent = 0.22f, LineHeight = Ascent + Descent;

    static constexpr uint16_t NoFace = 0xFFFF;
    struct Character {
        float advance = -1;                                               // at size 1; below 0 while unknown
        uint16_t face = NoFace, glyph = 0;                                // NoFace: the character shows nothing
        bool IsAccent() const { return advance == 0 && face != NoFace; }  // it is drawn over the character before it
    };
    const Character& Get(char32_t character, bool isBold) {
        if (character >= Characters) character = 0xFFFD;
        Page* page = pages_[isBold][character >> 8].get();
        if (page && page->characters[character & 255].advance >= 0) return page->characters[character & 255];
        return Load(character, isBold);
    }
    const FontPair& GetPair(char32_t before, char32_t character, bool isBold) {
        return pairs_[isBold].Get(before, character, [&] { return LoadPair(before, character, isBold); });
    }

protected:
    Font() = default;
    ~Font() override;

private:
    static constexpr char32_t Characters = 0x110000;
    struct Page {
        Character characters[256];
    };
    struct Weight {
        std::vector<std::string> files;
        std::vector<uint16_t> faces;  // one for each file opened so far, then that of OpenAny; FontFaces::None if unreadable
    };
    // Seldom called. Because the compiler knows that, loops over characters that were met before take a third less time.
    [[gnu::cold]] const Character& Load(char32_t character, bool isBold);
    [[gnu::cold]] FontPair LoadPair(char32_t before, char32_t character, bool isBold);
    uint16_t Face(Weight& weight, size_t index);

    Weight weights_[2];
    std::unique_ptr<Page> pages_[2][Characters / 256];
    FontPairs pairs_[2];
};
