/*
 * Turns a drawing with placeholders into plain SVG, then has librsvg and cairo draw it. Filled
 * reads the file, inserts the shared pieces, replaces the words and expands <scatter> last, so
 * words may also stand in shared pieces and in the attributes of <scatter>. The constructor that
 * takes a folder hands this text to the other one, which parses it once and keeps the handle and
 * the size. Draw renders from these into a new cairo surface and copies that into a Picture.
 */
#include "tools/shared/SvgTemplate.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <filesystem>
#include <iterator>
#include <sstream>
#include <stdexcept>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Xml.h"
#include "tools/shared/NoSuch.h"
#include "tools/shared/ReadText.h"

namespace tools {

namespace {

// The space before the name keeps "of" from matching the end of a longer name. A missing attribute
// and an empty one both give an empty string.
std::string Attribute(std::string_view tag, std::string_view name) {
    const std::string start = " " + std::string(name) + "=\"";
    const size_t at = tag.find(start);
    if (at == tag.npos) return {};
    const size_t from = at + start.size();
    return std::string(tag.substr(from, tag.find('"', from) - from));
}

// `usual` is the default and also sets how many numbers are expected. Reading stops at the first
// word that isn't a number, so "1 x" for two numbers raises an error.
std::vector<float> NumbersOf(std::string_view tag, const std::string& name, std::vector<float> usual) {
    std::istringstream text(Attribute(tag, name));
    std::vector<float> numbers(std::istream_iterator<float>(text), {});
    if (numbers.empty() && text.str().empty()) return usual;
    if (numbers.size() != usual.size())
        throw std::runtime_error("\"" + name + "\" takes " + std::to_string(usual.size()) + (usual.size() == 1 ? " number" : " numbers"));
    return numbers;
}

// Random numbers that depend on the text alone, so that every build draws the same.
class Dice {
public:
    explicit Dice(std::string_view seed) {
        // The cast makes bytes above 127 count the same whether char is signed or not.
        for (const char c : seed) state_ = (state_ ^ uint8_t(c)) * 16777619u;
    }
    float Roll(float from, float to) {
        state_ ^= state_ << 13;
        state_ ^= state_ >> 17;
        state_ ^= state_ << 5;
        // A float holds 24 bits exactly, so the upper 24 bits of the state become a share from 0
        // to just below 1.
        return from + (to - from) * float(state_ >> 8) / float(1 << 24);
    }

private:
    uint32_t state_ = 2166136261u;
};

std::string Scattered(std::string_view tag) {
    // The seed is the whole tag after its words were replaced: another value for $light in
    // "colors" also moves the copies. Copies take their rolls in a fixed order, so an additional
    // Roll changes whatever is rolled after it.
    Dice dice(tag);
    const std::vector<float> area = NumbersOf(tag, "in", {0, 0, 1280, 800}), sizes = NumbersOf(tag, "size", {1, 1}),
                             alphas = NumbersOf(tag, "alpha", {1, 1});
    const float turn = NumbersOf(tag, "turn", {0})[0], row = NumbersOf(tag, "row", {0})[0], count = NumbersOf(tag, "count", {10})[0];
    if (count > 10000) throw std::runtime_error("\"count\" is 10000 at most");
    std::istringstream text(Attribute(tag, "colors"));
    const std::vector<std::string> colors(std::istream_iterator<std::string>(text), {});
    std::ostringstream all;
    // Squaring the share favours small sizes: with size="0.5 1.5", a roll of 0.5 gives 0.75 and
    // not 1. A negative count draws nothing.
    for (int i = 0; float(i) < count; ++i) {
        // Small copies are more frequent.
        const float share = dice.Roll(0, 1), size = sizes[0] + (sizes[1] - sizes[0]) * share * share;
        // With row="20" and an area that begins at 0, copies stand at 10, 30, 50 and so on; the
        // area's width then plays no part.
        const float x = row > 0 ? area[0] + row * (i + 0.5f) : area[0] + dice.Roll(0, area[2]), y = area[1] + dice.Roll(0, area[3]);
        all << "<use href=\"#" << Attribute(tag, "of") << "\" transform=\"translate(" << x << ' ' << y << ") rotate(" << dice.Roll(-turn, turn)
            << ") scale(" << size << ")\"";
        // Adds alpha to the colour, as transparent colours are drawn much faster than transparent groups.
        const float alpha = dice.Roll(alphas[0], alphas[1]);
        // A copy shows this colour only where its shape is painted with currentColor.
        if (!colors.empty()) {
            const Color32 color = Maths::ToColor32(FromHex(colors[std::min(size_t(dice.Roll(0, float(colors.size()))), colors.size() - 1)]));
            all << " color=\"rgba(" << int(color.r) << ',' << int(color.g) << ',' << int(color.b) << ',' << alpha << ")\"";
        }
        all << "/>";
    }
    return all.str();
}

// In the drawing's folder, or in one above.
std::string SharedPieces(std::filesystem::path folder) {
    while (!Files::Exists(folder / "shared.svg") && folder.has_relative_path()) folder = folder.parent_path();
    // The search ends at a root or an empty path. If shared.svg isn't there either, ReadText
    // raises the error.
    return ReadText(folder / "shared.svg");
}

// Adds what stands after each `begin`, up to one of `ends`.
void AddNames(std::vector<std::string>& names, std::string_view text, std::string_view begin, std::string_view ends) {
    // If none of `ends` follows, the name reaches to the end of the text. In a style,
    // ".leaf:hover" gives "leaf".
    for (size_t at = 0; (at = text.find(begin, at)) != text.npos;) {
        at += begin.size();
        names.emplace_back(text.substr(at, text.find_first_of(ends, at) - at));
    }
}

void MustExist(std::string_view kind, const std::vector<std::string>& used, const std::vector<std::string>& known) {
    // Names with a $ can't be checked, because WithShared runs before the words are replaced.
    for (const std::string& name : used)
        if (!std::ranges::count(known, name) && name.find('$') == name.npos) throw std::runtime_error(NoSuch(kind, name, known, std::identity()));
}

// Checks the shapes and classes that a drawing uses. Shared pieces stand in an element <shared>: they may use shapes that only some drawings have.
void CheckNames(const std::string& drawing) {
    std::vector<std::string> shapes, usedShapes, classes, usedClasses;
    std::string element;
    bool isShared = false;
    for (XmlReader xml(drawing); xml.Read();) {
        if (xml.Name() == "shared") isShared = xml.Kind() == XmlReader::Item::Element;
        if (xml.Kind() == XmlReader::Item::Element) element = xml.Name();
        else if (element == "style") AddNames(classes, xml.Value(), ".", " \t\r\n,{:.>+~[)");
        for (const auto& [name, value] : xml.Attributes()) {
            // Ids inside <shared> are collected too, as the drawing may use them; only what the
            // shared pieces use themselves is skipped. The lists are compared after the loop,
            // since a shape may be used before the line that defines it.
            if (name == "id") shapes.push_back(value);
            else if (isShared) continue;
            else if (name == "class")
                for (const std::string_view word : Strings::Words(value)) usedClasses.emplace_back(word);
            else if (name.ends_with("href") && value.starts_with('#')) usedShapes.push_back(value.substr(1));
            else AddNames(usedShapes, value, "url(#", ")");
        }
    }
    MustExist("shape", usedShapes, shapes);
    MustExist("class", usedClasses, classes);
}

// The try spans the whole body, so errors from helpers get the file's name too. The handler can
// still use the parameters, but not the locals.
std::string Filled(const std::string& folder, const std::string& name, const SvgTemplate::Words& words) try {
    auto text = ReadFile(folder + "/" + name + ".svg");
    if (!text) throw std::runtime_error("there is no such drawing");
    constexpr std::string_view id = " id=\"";
    std::string shared;
    if (text->find("<shared/>") != text->npos) {
        shared = SharedPieces(folder);
        // `named` runs from the space before id to the closing quote, so "leaf" doesn't clash with
        // "leaflet". This must come before the pieces are inserted: afterwards each shared id
        // would be found in the text.
        for (size_t at = 0; (at = shared.find(id, at)) != shared.npos; ++at)
            if (const std::string named = shared.substr(at, shared.find('"', at + id.size()) + 1 - at); text->find(named) != text->npos)
                throw std::runtime_error(named.substr(1) + " is already used in shared.svg");
    }
    text = WithShared(*text, shared);
    for (const auto& [word, value] : words) text = Strings::Replace(*text, word, value);
    for (size_t at = 0; (at = text->find("<scatter ", at)) != text->npos;) {
        const size_t end = text->find("/>", at) + 2;
        const std::string_view tag = std::string_view(*text).substr(at, end - at);
        // CheckNames looks at references and classes but not at "of", so its shape is looked up
        // here.
        if (const std::string of = Attribute(tag, "of"); text->find(std::string(id) + of + "\"") == text->npos)
            throw std::runtime_error("there is no \"" + of + "\" to scatter");
        if (!Attribute(tag, "alpha").empty() && Attribute(tag, "colors").empty()) throw std::runtime_error("\"alpha\" needs \"colors\"");
        // `tag` points into the text, which the replacement changes, so the copies are made first.
        // The search then goes on behind them.
        const std::string things = Scattered(tag);
        text->replace(at, end - at, things);
        at += things.size();
    }
    return *text;
} catch (const std::exception& error) {
    throw std::runtime_error(folder + "/" + name + ".svg: " + error.what());
}

}  // namespace

std::string WithShared(const std::string& drawing, const std::string& shared) {
    const std::string pieces = Strings::Replace(shared, "\n", " ");  // keeps the numbers of the drawing's lines
    // The check gets the pieces wrapped in <shared>, so that CheckNames can tell them from the
    // drawing's own elements. The returned text has them without it.
    CheckNames(Strings::Replace(drawing, "<shared/>", "<shared>" + pieces + "</shared>"));
    return Strings::Replace(drawing, "<shared/>", pieces);
}

SvgTemplate::SvgTemplate(const std::string& folder, const std::string& name, const Words& words)
    : SvgTemplate(Filled(folder, name, words), folder + "/" + name) {}

SvgTemplate::SvgTemplate(const std::string& text, const std::string& name) : name_(name) {
    GError* error = nullptr;
    drawing_ = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), &error);
    double width = 0, height = 0;
    // librsvg gives no size in pixels if the drawing states none or uses percentages. Draw needs
    // it as the viewport.
    if (!drawing_ || !rsvg_handle_get_intrinsic_size_in_pixels(drawing_, &width, &height))
        throw std::runtime_error(name + ".svg: " + (error ? error->message : "has no size"));
    width_ = float(width);
    height_ = float(height);
}

SvgTemplate::~SvgTemplate() { g_object_unref(drawing_); }

// Sizes are cut to whole pixels: 101 units at scale 0.5 give a picture 50 pixels wide.
Picture SvgTemplate::Draw(float scale) const { return Draw({}, 0, 0, width_, int(width_ * scale), int(height_ * scale)); }

Picture SvgTemplate::Draw(const std::string& layer, float x, float y, float unitsWide, int width, int height, float turn) const {
    Picture picture(width, height);
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    cairo_t* painter = cairo_create(surface);
    // The width alone sets the scale; the height decides how much is seen. 405 units on 720 x 1280
    // pixels are enlarged 1.78 times and show 720 units from top to bottom.
    const double scale = width / unitsWide;
    // Cairo applies the last transformation first: a point is moved by -x, -y, then scaled, then
    // turned around the middle of the picture.
    cairo_translate(painter, width / 2.0, height / 2.0);
    cairo_rotate(painter, turn * Maths::ToRadians);
    cairo_translate(painter, -width / 2.0, -height / 2.0);
    cairo_scale(painter, scale, scale);
    cairo_translate(painter, -x, -y);
    // With the whole drawing as viewport, a layer keeps the place that it has there.
    const RsvgRectangle all{0, 0, width_, height_};
    GError* error = nullptr;
    const bool isDrawn = rsvg_handle_render_layer(drawing_, painter, layer.empty() ? nullptr : ("#" + layer).c_str(), &all, &error);
    // Cairo must finish pending drawing before its pixels are read directly. Rows may be longer
    // than width * 4 bytes, hence the stride.
    cairo_surface_flush(surface);
    const uint8_t* bytes = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column) {
            // Cairo multiplies colours by alpha, and stores blue first.
            const uint8_t* p = bytes + row * stride + column * 4;
            const int a = p[3];
            // Half transparent red is stored as 128 with alpha 128, and 128 * 255 / 128 restores
            // 255. Pixels with alpha 0 keep the picture's fill, which also avoids dividing by 0.
            if (a == 255) picture.At(column, row) = {p[2], p[1], p[0], 255};
            else if (a) picture.At(column, row) = {uint8_t(p[2] * 255 / a), uint8_t(p[1] * 255 / a), uint8_t(p[0] * 255 / a), uint8_t(a)};
        }
    cairo_destroy(painter);
    cairo_surface_destroy(surface);
    // Raised only after cairo's objects are released, so a failed drawing doesn't keep them.
    if (!isDrawn) throw std::runtime_error(name_ + ".svg, layer \"" + layer + "\": " + (error ? error->message : "can't be drawn"));
    return picture;
}

}  // namespace tools
