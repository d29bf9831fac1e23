// Pictures of several idols, mostly for gashas: see Pictures.h.
#include "tools/figures/pictures/Pictures.h"

#include <algorithm>

#include "tools/figures/painting/Scene.h"
#include "tools/shared/Lines.h"

namespace tools::figures {

namespace {

// Turns the list in posters.txt into JPEG pictures. The whole list is read and checked first, and
// each "idol" line joins the poster above it. Then each poster is painted from back to front: its
// setting, the idols drawn for that same setting, and last an optional SVG drawing with texts.
// Positions in the list are in units of a drawing 1280 wide, whatever the poster's size in pixels,
// and the path decides whether the result goes to the game server or into a bundle.
constexpr std::string_view UsualSet = "gala";

// One "poster" line with its size in pixels, and the "idol" lines that followed it, in the order
// of the text.
struct Poster {
    NamedLine line;
    int width, height;
    std::vector<NamedLine> idols;
};

// Reads lines "poster PATH WIDTHxHEIGHT set=... color=...", and below each "idol CODE COSTUME POSE FACE ...".
std::vector<Poster> ReadPosters(const PictureTexts& texts) {
    // Nothing here reads "title", "text", "icon" or "ribbon" by name: Paint() passes all values of
    // the line on to the drawing that "over" names.
    const Keys keys{{"poster", {"set", "color", "wide", "top", "pieces", "over", "title", "text", "icon", "ribbon"}},
                    {"idol", {"at", "up", "around", "below", "high", "mirrored", "prop"}}};
    std::vector<Poster> posters;
    EachLine(texts.posters + "/posters.txt", [&](const TextLine& text) {
        const NamedLine line(text, keys);
        const auto& words = line.words;
        if (words[0] == "poster" && words.size() == 3) {
            std::string measures = words[2];
            // "1280x720" becomes "1280,720", which is read as two numbers.
            std::ranges::replace(measures, 'x', ',');
            const std::vector<float> size = ParseNumbers(line, measures);
            // The count must be tested first, as min and max of an empty list are undefined.
            if (size.size() != 2 || std::ranges::min(size) < 16 || std::ranges::max(size) > 4096)
                line.Fail("\"" + words[2] + "\" is not a size like 1280x720");
            const std::string set = line.Text("set", UsualSet);
            texts.Check("set", set);
            if (HasPlace(texts.settings, set) && (line.values.contains("wide") || line.values.contains("top")))
                line.Fail("\"wide\" and \"top\" choose a part of a drawing, but \"" + set + "\" is a place, which is seen as the first idol is");
            posters.push_back({line, int(size[0]), int(size[1]), {}});
        } else if (words[0] == "idol" && words.size() == 5 && !posters.empty()) {
            const std::pair<const char*, std::string> named[] = {
                {"who", words[1]}, {"pose", words[3]}, {"face", words[4]}, {"prop", line.Text("prop")}};
            for (const auto& [key, name] : named) texts.Check(key, name);
            // back() is valid only because the condition above asks for an earlier poster; an idol
            // before the first one ends in the failure below.
            posters.back().idols.push_back(line);
        } else {
            line.Fail("a word is missing, or there is one too many");
        }
    });
    return posters;
}

Portrait Draw(const PictureTexts& texts, const NamedLine& line, const Setting& setting, int width, int height) {
    // "below" sets the shot's `up`, while "up" moves the point that it looks at: a larger "up"
    // lowers that point, so she appears higher in the picture.
    const Shot shot{.around = line.NumberOf("around", 0),
                    .up = line.NumberOf("below", 0),
                    .distance = 2.2f,
                    .height = line.NumberOf("high", 1.1f, 0.1f),
                    .at = {0, -line.NumberOf("up", 0.2f)}};
    return DrawPortrait(texts, {.idol = texts.IdolOf(line.words[1]),
                                .costume = line.words[2],
                                .pose = line.words[3],
                                .face = texts.FaceOf(line.words[4]),
                                .shot = shot,
                                .setting = setting,
                                .width = width,
                                .height = height,
                                .isMirrored = line.NumberOf("mirrored", 0) != 0,
                                .prop = line.Text("prop")});
}

// "wide" says how many of the 1280 units fill the poster's width. They are taken from the middle:
// wide=640 gives left = 320, so units 320 to 960 are seen.
Picture Paint(const PictureTexts& texts, const Poster& poster) {
    constexpr float whole = 1280;
    const NamedLine& line = poster.line;
    const Color color = ParseColor(line, line.Text("color", "#FF6F9F"));
    const float width = line.NumberOf("wide", whole, 1);
    Backdrop backdrop{.set = line.Text("set", UsualSet),
                      .width = poster.width,
                      .height = poster.height,
                      .colors = Tinted(color, color),
                      .left = (whole - width) / 2,
                      .top = line.NumberOf("top", 60),
                      .shownWidth = width};
    // The setting must be complete before the loop below, which hands it to each idol's portrait.
    backdrop.setting = texts.SettingOf(backdrop.set);
    backdrop.setting.near.clear();  // titles stand there
    std::vector<Portrait> figures;
    for (const NamedLine& idol : poster.idols)
        idol.Run([&] {
            // Her own picture is as high as the poster, but at most 5/4 of that in width: 900
            // pixels for a poster of 1280x720.
            const int herWidth = std::min(poster.width, poster.height * 5 / 4);
            Portrait& her = figures.emplace_back(Draw(texts, idol, backdrop.setting, herWidth, poster.height));
            her.glows.clear();  // lamps light up cards alone
            // "at" is where her middle stands, in units of the drawing. With wide=640 on 1280x720,
            // at=640 is pixel (640 - 320) / 0.5 = 640, and her picture of 900 pixels begins at
            // 190.
            her.left = int((idol.NumberOf("at", 640) - backdrop.left) / (width / float(poster.width))) - herWidth / 2;
        });
    Picture art = PaintScene(texts, backdrop, figures);
    if (const std::string over = line.Text("over"); !over.empty()) {  // a drawing with the text, over everything else
        SvgTemplate::Words words = backdrop.colors;
        // Each value fills the placeholder of its name, with spaces for underscores:
        // title=Summer_Night makes $title "Summer Night". A key that is also among the colours
        // replaces that colour.
        for (const auto& [name, text] : line.values) {
            std::string& word = words["$" + name] = text;
            std::ranges::replace(word, '_', ' ');
        }
        // Uses the backdrop's left, top and width, so both show the same part of their drawings.
        art.Cover(SvgTemplate(texts.posters, over, words).Draw("front", backdrop.left, backdrop.top, width, poster.width, poster.height));
    }
    return art;
}

}  // namespace

void WritePosters(const PictureTexts& texts, const std::string& pictures, const std::string& bundles) {
    for (const Poster& poster : ReadPosters(texts)) {
        const std::string& path = poster.line.words[1];
        const size_t slash = path.find('/');
        const bool isForServer = slash == path.npos;  // the path names no bundle
        // "spring/top" becomes the file "top" in the bundle "spring", and "top" alone goes into
        // `pictures`.
        const std::string file = isForServer ? pictures + "/" + path : InBundle(bundles, path.substr(0, slash), path.substr(slash + 1));
        poster.line.Run([&] { WriteFile(file + ".jpg", Paint(texts, poster).Jpeg(86)); });
        // With pieces=800, a poster 1280 wide is divided into 800 and 480 pixels. Without
        // "pieces", or for the server, no .json is written.
        if (const int first = int(poster.line.NumberOf("pieces", 0)); first && !isForServer) {  // the width of the first of two pieces, in pixels
            const std::string name = path.substr(slash + 1);
            WriteFile(file + ".json",
                      Pieces({{name + "_0", {0, 0, first, poster.height}}, {name + "_1", {first, 0, poster.width - first, poster.height}}}));
        }
    }
}

}  // namespace tools::figures
