#include "engine/toolkit/Font.h"

#include "engine/data/AssetKinds.h"

DESCRIBE_ENUM(FontStyle, Normal, Bold, Italic, BoldAndItalic)
DESCRIBE(Font)

// A .font file: { "files": ["Mplus1-Black.otf", "NotoSansCJK-Bold.ttc"], "boldFiles": [...] }. The names are those of files in
// Debian's font packages. Without "boldFiles", "files" are used for bold text, too.
static Asset<Object> ReadFont(AssetReader& reader) {
    const JsonValue text = reader.Json();
    const auto names = [&](const char* member) {
        std::vector<std::string> files;
        for (const JsonValue& file : text[member]) files.emplace_back(file.Text());
        return files;
    };
    std::vector<std::string> files = names("files"), boldFiles = names("boldFiles");
    if (files.empty()) {
        reader.Fault("there are no font files", text);
        return {};
    }
    if (boldFiles.empty()) boldFiles = files;
    return Font::Make(reader.Name(), std::move(files), std::move(boldFiles));
}
static const AssetKind fonts({.ending = ".font", .type = &Font::Info, .read = ReadFont, .isLight = true});

Font::~Font() = default;

Asset<Font> Font::Make(std::string name, std::vector<std::string> files, std::vector<std::string> boldFiles) {
    Asset<Font> font(new Font);
    font->SetName(std::move(name));
    font->weights_[0].files = std::move(files);
    font->weights_[1].files = std::move(boldFiles);
    return font;
}

Font& Font::Default() {
    static auto* font = new Asset<Font>(Make("Default", {"Mplus1-Medium.otf", "NotoSansCJK-Regular.ttc", "DejaVuSans.ttf"},
                                             {"Mplus1-ExtraBold.otf", "NotoSansCJK-Bold.ttc", "DejaVuSans-Bold.ttf"}));
    return **font;
}

// A font file is opened only when the files before it lack a character.
uint16_t Font::Face(Weight& weight, size_t index) {
    while (weight.faces.size() <= index) {
        const size_t next = weight.faces.size();
        weight.faces.push_back(next < weight.files.size() ? FontFaces::Open(weight.files[next]) : FontFaces::OpenAny());
    }
    return weight.faces[index];
}

namespace {
// Control characters, joiners, direction marks, variation selectors: they have no width and show nothing. Load has already handled tabs.
bool IsInvisible(char32_t c) {
    return c < 0x20 || (c >= 0x7F && c < 0xA0) || (c >= 0x200B && c <= 0x200F) || (c >= 0x202A && c <= 0x202E) || (c >= 0x2060 && c <= 0x2064) ||
           (c >= 0xFE00 && c <= 0xFE0F) || c == 0xFEFF || (c >= 0xE0000 && c < 0xE1000);
}
}  // namespace

const Font::Character& Font::Load(char32_t character, bool isBold) {
    auto& page = pages_[isBold][character >> 8];
    if (!page) page = std::make_unique<Page>();
    Character& slot = page->characters[character & 255];
    if (character == '\t') return slot = Character{Get(' ', isBold).advance * 4};
    if (IsInvisible(character)) return slot = Character{0};

    Weight& weight = weights_[isBold];
    uint16_t first = FontFaces::None;
    for (size_t i = 0; i <= weight.files.size(); ++i) {
        const uint16_t face = Face(weight, i);
        if (face == FontFaces::None) continue;
        if (first == FontFaces::None) first = face;
        if (const uint16_t glyph = FontFaces::FindGlyph(face, character))
            return slot = Character{FontFaces::IsAccent(character) ? 0 : FontFaces::Advance(face, glyph), face, glyph};
    }
    if (first == FontFaces::None) return slot = Character{0.5f};
    return slot = Character{FontFaces::Advance(first, 0), first, 0};  // glyph 0: the font's own sign for a missing character
}

// Full-width characters stay on their grid.
FontPair Font::LoadPair(char32_t before, char32_t character, bool isBold) {
    const Character first = Get(before, isBold), second = Get(character, isBold);
    const bool isFullWidth = (first.advance == 1 && !second.IsAccent()) || second.advance == 1;
    if (first.face != second.face || first.face == NoFace || isFullWidth) return {before, character};
    const Vector2 shift = FontFaces::Shift(first.face, before, character);
    return second.IsAccent() ? FontPair{before, character, 0, shift} : FontPair{before, character, shift.x};
}
