// Converts drawings to pictures; .png and .jpg files are stored unchanged. A .json file of the same name lists a picture's sprites:
// {"scale": 2, "ppu": 100, "sprites": [{"name": "star", "rect": [0, 0, 64, 64], ...}]}
// In a drawing with cells, sprites need no "rect" and are listed row by row: {"cell": [64, 64], "sprites": [{"name": "star"}, ...]}.
// A sprite's "cells" is its width in cells; "trim" is how much is cut off its sides: [left, bottom, right, top], or one number for all.
//
// In drawings of bundles, <path d="write Three stars"/> is this text in the idols' handwriting. Its small letters are 1 high.
// <shared/> takes in the shapes of shared.svg, which lies beside the drawing.
#include <cairo.h>
#include <librsvg/rsvg.h>

#include <map>
#include <mutex>

#include "engine/core/Strings.h"
#include "engine/draw/PictureFile.h"
#include "tools/pack/Converter.h"
#include "tools/shared/Handwriting.h"
#include "tools/shared/SvgTemplate.h"
#include "tools/shared/WriteJson.h"

namespace tools::pack {

namespace {

// Lengths are given in units of the drawing; the scale turns them into pixels.
JsonPart Scaled(const JsonValue& value, double scale) {
    if (value.IsNumber()) return value.Number() * scale;
    if (!value.IsList()) return value;
    JsonList list;
    for (const JsonValue& item : value) list.Add(Scaled(item, scale));
    return list;
}

// Gives sprites the next free cells of the drawing, row by row from the top.
class Cells {
public:
    Cells(const JsonValue& cell, double width, double height)
        : width_(cell[0].Number()), height_(cell[1].Number()), right_(width), y_(height - height_) {}

    // Returns none if there is no room left for the sprite.
    std::optional<std::array<double, 4>> Next(const JsonValue& sprite) {
        const double width = width_ * sprite["cells"].Number(1);
        if (x_ + width > right_) {
            x_ = 0;
            y_ -= height_;
        }
        if (x_ + width > right_ || y_ < 0 || width <= 0) return {};
        double trim[4];
        for (int i = 0; i < 4; ++i) trim[i] = sprite["trim"].IsList() ? sprite["trim"][i].Number() : sprite["trim"].Number();
        const double left = std::exchange(x_, x_ + width) + trim[0], bottom = y_ + trim[1];
        return {{left, bottom, width - trim[0] - trim[2], height_ - trim[1] - trim[3]}};
    }

private:
    double width_, height_, right_, x_ = 0, y_;
};

// What the .json file beside a picture says about it. Without this file, or without sprites in it, the picture is a single sprite with its name.
struct Pieces {
    double scale = 1;
    std::string description;  // for the program: in pixels, and each sprite has its "rect"
    std::vector<std::string> names;

    // width, height: the drawing's size; 0 for .png and .jpg files, which can't have cells.
    explicit Pieces(Conversion& source, double width = 0, double height = 0) {
        names = {source.Stem().substr(source.Stem().rfind('/') + 1)};
        if (!source.Beside(names[0] + ".json")) return;
        const std::string file = source.beside.back();
        const JsonValue text = source.Json(file);
        const auto fault = [&](const char* what, const JsonValue& sprite) {
            source.faults.push_back(file + ":" + std::to_string(sprite.Line()) + ": " + what);
        };
        scale = text["scale"].Number(1);
        JsonPart told;
        for (const JsonValue& member : text) {
            if (member.Key() == "scale" || member.Key() == "sprites" || member.Key() == "cell") continue;
            told.Add(member.Key(), member.Key() == "ppu" ? Scaled(member, scale) : member);
        }
        if (scale != 1 && !text["ppu"].Exists()) told.Add("ppu", 100 * scale);
        if (text["sprites"].Size() > 0) told.Add("sprites", ReadSprites(text, Cells(text["cell"], width, height), fault));
        if (!told.IsEmpty()) description = std::string(told);
    }

private:
    JsonList ReadSprites(const JsonValue& text, Cells cells, const auto& fault) {
        names.clear();
        JsonList sprites;
        for (const JsonValue& sprite : text["sprites"]) {
            names.emplace_back(sprite["name"].Text());
            if (names.back().empty()) fault("a sprite without a name", sprite);
            JsonPart told;
            if (text["cell"] && !sprite["rect"]) {
                const auto rect = cells.Next(sprite);
                if (!rect) fault("a sprite without a cell", sprite);
                else told.Add("rect", JsonList{(*rect)[0] * scale, (*rect)[1] * scale, (*rect)[2] * scale, (*rect)[3] * scale});
            }
            for (const JsonValue& member : sprite) {
                if (member.Key() == "cells" || member.Key() == "trim") continue;
                const bool isLength = member.Key() == "rect" || member.Key() == "borders";
                told.Add(member.Key(), isLength ? Scaled(member, scale) : member);
            }
            sprites.Add(told);
        }
        return sprites;
    }
};

// Cairo's own PNG function takes more than twice as long, for files that are a sixth smaller.
std::string ToPng(cairo_surface_t* surface, int width, int height) {
    cairo_surface_flush(surface);
    std::vector<uint8_t> rgba(size_t(width) * size_t(height) * 4);  // the lowest row first
    const uint8_t* from = cairo_image_surface_get_data(surface);    // multiplied by alpha, blue first
    for (int row = height; row-- > 0;) {
        uint8_t* to = rgba.data() + size_t(row) * size_t(width) * 4;
        for (int column = 0; column < width; ++column, from += 4, to += 4) {
            const int alpha = to[3] = from[3];
            for (int part = 0; part < 3 && alpha; ++part) to[part] = uint8_t((from[2 - part] * 255 + alpha / 2) / alpha);
        }
    }
    const std::vector<uint8_t> png = EncodePng(width, height, rgba.data());
    return {png.begin(), png.end()};
}

std::string Paint(RsvgHandle* drawing, int width, int height, GError** error) {
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    cairo_t* painter = cairo_create(surface);
    const RsvgRectangle area{0, 0, double(width), double(height)};
    std::string png;
    if (rsvg_handle_render_document(drawing, painter, &area, error)) png = ToPng(surface, width, height);
    cairo_destroy(painter);
    cairo_surface_destroy(surface);
    return png;
}

// The drawing's text, with shared shapes, and with paths for words in handwriting.
std::string WrittenText(Conversion& source) {
    constexpr std::string_view begin = " d=\"write ";
    std::string text = source.Text();
    const bool isSharing = text.find("<shared/>") != text.npos;
    const auto shapes = isSharing ? source.Beside("shared.svg") : std::nullopt;
    if (isSharing && !shapes) throw std::runtime_error("there is no shared.svg beside it");
    text = WithShared(text, shapes.value_or(""));
    size_t at = text.find(begin);
    if (at == text.npos) return text;
    source.Beside("../../figures/letters.txt");
    const Handwriting handwriting(source.beside.back());
    for (; at != text.npos; at = text.find(begin, at + 1)) {
        const size_t from = at + begin.size(), length = text.find('"', from) - from;
        text.replace(at, begin.size() + length, " d=\"" + handwriting.PathOf(Strings::Replace(text.substr(from, length), "&amp;", "&")));
    }
    return text;
}

}  // namespace

void DrawPicture(Conversion& source) try {
    const std::string text = WrittenText(source);
    GError* error = nullptr;
    RsvgHandle* drawing = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), &error);
    double width = 0, height = 0;
    if (!drawing || !rsvg_handle_get_intrinsic_size_in_pixels(drawing, &width, &height)) {
        source.Fault(error ? error->message : "a drawing needs a width and a height in pixels");
        if (error) g_error_free(error);
        if (drawing) g_object_unref(drawing);
        return;
    }
    const Pieces pieces(source, width, height);
    const int columns = int(std::lround(width * pieces.scale)), rows = int(std::lround(height * pieces.scale));
    static std::mutex isBusy;
    static std::map<std::pair<std::string, int>, std::string> known;  // the same drawing may lie in many bundles
    std::string png;
    {
        const std::scoped_lock lock(isBusy);
        if (const auto found = known.find({text, columns}); found != known.end()) png = found->second;
    }
    if (png.empty()) {
        png = Paint(drawing, columns, rows, &error);
        const std::scoped_lock lock(isBusy);
        known[{text, columns}] = png;
    }
    if (png.empty()) {
        source.Fault(error ? error->message : "can't be drawn");
        if (error) g_error_free(error);
    }
    g_object_unref(drawing);
    source.Add({source.Stem() + ".png", std::move(png), pieces.description, pieces.names});
} catch (const std::exception& error) {
    source.Fault(error.what());
}

// Stores .png and .jpg files unchanged, both under the ending .png.
void TakePicture(Conversion& source) {
    Pieces pieces(source);
    source.Add({source.Stem() + ".png", {}, pieces.description, pieces.names});
}

}  // namespace tools::pack
