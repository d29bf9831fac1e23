/*
 * Turns font files into numbered faces, and answers by that number which glyph a character has,
 * how wide it is, how it stands next to another one and how it looks when drawn. Open and OpenAny
 * hand out the numbers, which are indices into one shared list. The functions that take a number
 * use it unchecked, so None must be sorted out before calling them. Measuring works in font units
 * and divides by the units per em, so it doesn't depend on the pixel size that Draw last set on
 * the same face.
 */
#include "engine/toolkit/FontFaces.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_OUTLINE_H
#include <hb-ft.h>

#include <filesystem>
#include <map>
#include <string>

#include "engine/core/Log.h"

namespace FontFaces {
namespace {

constexpr const char* Folders[] = {"/usr/share/fonts/opentype/mplus/", "/usr/share/fonts/opentype/noto/", "/usr/share/fonts/truetype/dejavu/"};
constexpr const char* AllFonts = "/usr/share/fonts";

struct Face {
    FT_Face face;
    float pixels = 0;             // the size to which `face` is set
    hb_font_t* shaper = nullptr;  // created when it is first needed
};

struct Library {
    FT_Library library = nullptr;
    std::vector<Face> faces;
    // None is stored as well, so a missing file is searched for and reported once.
    std::map<std::string, uint16_t, std::less<>> files;  // the face of each file; None if the file can't be read

    Library() {
        if (FT_Init_FreeType(&library)) Log::Error("Fonts can't be read: FreeType doesn't start");
    }

    // Takes the first face of the file and appends it, without looking whether the file is open
    // already: Open does that through `files`. A face needs outlines, which Draw slants and
    // shifts, and a Unicode table, because FindGlyph passes code points. Appending can move the
    // list, so a Face& must not be held across this call.
    uint16_t Load(const std::string& path) {
        FT_Face face;
        if (!library || FT_New_Face(library, path.c_str(), 0, &face)) return None;
        if (!FT_IS_SCALABLE(face) || FT_Select_Charmap(face, FT_ENCODING_UNICODE)) {
            FT_Done_Face(face);
            return None;
        }
        faces.push_back({face});
        return uint16_t(faces.size() - 1);
    }
};

Library& Get() {
    // Never deleted, so the faces stay usable while static objects are destroyed at exit.
    static auto* library = new Library;
    return *library;
}

// Calls `visit` with each of the system's font files until it returns true.
template <class F>
void Search(F&& visit) {
    namespace fs = std::filesystem;
    std::error_code error;
    const auto options = fs::directory_options::skip_permission_denied | fs::directory_options::follow_directory_symlink;
    // With `error` passed in, a missing folder or a failing step ends the search instead of
    // throwing.
    for (fs::recursive_directory_iterator i(AllFonts, options, error), end; !error && i != end; i.increment(error)) {
        // The comparison heeds case: a file ending in ".TTF" is passed over.
        const std::string ending = i->path().extension().string();
        if ((ending == ".otf" || ending == ".ttf" || ending == ".ttc") && visit(i->path())) return;
    }
}

// Places for accents where the font has none, seen from the place after the letter. A voice mark ends with the cell of its kana.
Vector2 AtEndOfCell(hb_font_t* font, hb_codepoint_t mark) {
    hb_glyph_extents_t extents{};
    hb_font_get_glyph_extents(font, mark, &extents);
    // Puts the right edge of the mark at the end of the cell. With a bearing of 100 and a width of
    // 200 the edge lies at 300, so the mark moves by -300.
    return {float(-extents.x_bearing - extents.width), 0};
}
// Other accents stand above the letter, in its middle.
Vector2 AboveLetter(hb_font_t* font, hb_codepoint_t letter, hb_codepoint_t accent) {
    hb_glyph_extents_t lower{}, upper{};  // their heights are negative
    hb_font_get_glyph_extents(font, letter, &lower);
    hb_font_get_glyph_extents(font, accent, &upper);
    // Measured from the place after the letter, hence minus its advance. A letter with bearing 50,
    // width 500 and advance 600 has its middle at -300. An accent with bearing 0 and width 200
    // then moves by -400 and covers -400 to -200.
    const int middle = lower.x_bearing + lower.width / 2 - hb_font_get_glyph_h_advance(font, letter);
    const int gap = int(hb_face_get_upem(hb_font_get_face(font))) / 20;
    const int bottom = upper.y_bearing + upper.height;
    // Only lifts, never lowers. With 1000 units per em the gap is 50: over a letter 700 high, an
    // accent that starts at 600 rises by 150; over one 500 high it stays.
    const int rise = bottom > 0 ? std::max(0, lower.y_bearing + gap - bottom) : 0;  // those below the letter stay there
    return {float(middle - upper.x_bearing - upper.width / 2), float(rise)};
}

}  // namespace

uint16_t Open(std::string_view file) {
    Library& library = Get();
    if (auto known = library.files.find(file); known != library.files.end()) return known->second;
    uint16_t face = None;
    std::error_code error;
    // These folders are tried first because Search walks the whole font tree.
    for (const char* folder : Folders) {
        const std::string path = folder + std::string(file);
        if (face == None && std::filesystem::exists(path, error)) face = library.Load(path);
    }
    // A file of the right name that can't be loaded doesn't end the search; another folder may
    // hold a readable one.
    if (face == None)
        Search([&](const std::filesystem::path& path) { return path.filename() == file && (face = library.Load(path.string())) != None; });
    if (face == None) Log::Warning("The font file " + std::string(file) + " is not installed");
    library.files.emplace(file, face);
    return face;
}

// The search runs at the first call and its result is kept. The first readable face is remembered
// in case no face has the Japanese test character.
uint16_t OpenAny() {
    static const uint16_t any = [] {
        uint16_t best = None;
        Search([&](const std::filesystem::path& path) {
            const uint16_t face = Get().Load(path.string());
            if (face == None) return false;
            if (best == None) best = face;
            if (!FindGlyph(face, U'あ')) return false;
            best = face;
            return true;
        });
        if (best == None) Log::Error("No font is installed: texts stay empty");
        return best;
    }();
    return any;
}

uint16_t FindGlyph(uint16_t face, char32_t character) { return uint16_t(FT_Get_Char_Index(Get().faces[face].face, character)); }

// An advance of 500 in a font with 1000 units per em gives 0.5.
float Advance(uint16_t face, uint16_t glyph) {
    FT_Face f = Get().faces[face].face;
    FT_Fixed advance = 0;
    FT_Get_Advance(f, glyph, FT_LOAD_NO_SCALE, &advance);
    return float(advance) / float(f->units_per_EM);
}

// Counts just the marks that take no room of their own, not spacing or enclosing ones.
bool IsAccent(char32_t character) {
    return hb_unicode_general_category(hb_unicode_funcs_get_default(), character) == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK;
}

char32_t WithAccent(char32_t letter, char32_t accent) {
    hb_codepoint_t whole = 0;
    hb_unicode_compose(hb_unicode_funcs_get_default(), letter, accent, &whole);
    return whole;
}

// Lets HarfBuzz shape the two characters as a text of their own and compares the result with the
// plain advance of the first. If the font doesn't move the second one and it is a mark, a place is
// worked out from the glyphs' outlines instead.
Vector2 Shift(uint16_t face, char32_t before, char32_t character) {
    // Without ligatures, each character keeps its own glyph, for carets, colours and texts that appear letter by letter.
    constexpr hb_feature_t noLigatures[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, ~0u}, {HB_TAG('c', 'l', 'i', 'g'), 0, 0, ~0u}};
    // One buffer serves every call, so it is emptied before use.
    static hb_buffer_t* buffer = hb_buffer_create();
    Face& f = Get().faces[face];
    if (!f.shaper) f.shaper = hb_font_create(hb_ft_face_create_referenced(f.face));
    const hb_codepoint_t text[] = {before, character};
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_codepoints(buffer, text, 2, 0, 2);
    // Set before guessing, which then fills in script and language but keeps this direction.
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(f.shaper, buffer, noLigatures, std::size(noLigatures));

    unsigned count;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, nullptr);
    // The font may merge both characters into one glyph or split them. Then there is no second
    // glyph to measure, and the shift is zero.
    if (count != 2) return {};
    // If the first glyph is 600 wide but shaping advances by 560, x is -40, or -0.04 at size 1
    // with 1000 units per em.
    const int x = places[0].x_advance + places[1].x_offset - hb_font_get_glyph_h_advance(f.shaper, glyphs[0].codepoint);
    Vector2 shift(float(x), float(places[1].y_offset));
    if (shift == Vector2() && IsVoiceMark(character)) shift = AtEndOfCell(f.shaper, glyphs[1].codepoint);
    else if (shift == Vector2() && IsAccent(character)) shift = AboveLetter(f.shaper, glyphs[0].codepoint, glyphs[1].codepoint);
    return shift / float(f.face->units_per_EM);
}

void Draw(uint16_t face, uint16_t glyph, float pixels, float shift, bool isSlanted, Drawn& drawn) {
    // Hands the old row memory on for reuse and zeroes the rest, so that each early return below
    // leaves an empty drawing.
    drawn = Drawn{0, 0, 0, 0, std::move(drawn.rows)};
    drawn.rows.clear();
    Face& f = Get().faces[face];
    // Setting the size is skipped while it stays the same, so `pixels` must change together with
    // the face. FreeType counts in 64ths of a point, and at 72 dpi a point is a pixel: 20.25
    // becomes 1296.
    if (f.pixels != pixels) {
        FT_Set_Char_Size(f.face, 0, FT_F26Dot6(pixels * 64), 72, 72);
        f.pixels = pixels;
    }
    // Light hinting moves strokes up and down only, so widths stay as measured.
    if (FT_Load_Glyph(f.face, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP)) return;
    FT_GlyphSlot slot = f.face->glyph;
    if (slot->format != FT_GLYPH_FORMAT_OUTLINE) return;
    if (isSlanted) {
        // In 16.16 fixed point, 0x3800 is 0.21875: a point 32 pixels above the baseline moves 7 to
        // the right, and one on the baseline stays.
        const FT_Matrix slant{0x10000, 0x3800, 0, 0x10000};
        FT_Outline_Transform(&slot->outline, &slant);
    }
    if (shift != 0) FT_Outline_Translate(&slot->outline, FT_Pos(shift * 64), 0);
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL)) return;
    const FT_Bitmap& bitmap = slot->bitmap;
    drawn.left = slot->bitmap_left;
    drawn.top = slot->bitmap_top;
    drawn.width = int(bitmap.width);
    drawn.height = int(bitmap.rows);
    drawn.rows.resize(size_t(drawn.width) * drawn.height);
    // FreeType's first row is the top one here, and its rows can be longer than the glyph is wide.
    // So rows are copied singly and in reverse: of 10 rows, the last goes to y = 0.
    for (int y = 0; y < drawn.height; ++y)
        std::copy_n(bitmap.buffer + ptrdiff_t(drawn.height - 1 - y) * bitmap.pitch, drawn.width, drawn.rows.data() + size_t(y) * drawn.width);
}

}  // namespace FontFaces
