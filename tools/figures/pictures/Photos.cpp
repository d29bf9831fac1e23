// Photos of the blog, pictures of help pages, and banners: see Pictures.h.
#include "tools/figures/pictures/Pictures.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "engine/core/Strings.h"
#include "tools/shared/SvgTemplate.h"

namespace tools::figures {

namespace {

// The words for each idol. A value like "a,b" has a part for each.
std::vector<CardLook::Words> Split(const CardLook::Words& words) {
    std::vector<CardLook::Words> idols(Strings::Split(words.at("who"), ",").size());
    for (const auto& [key, value] : words) {
        const std::vector<std::string> parts = Strings::Split(value, ",");
        if (parts.size() != 1 && parts.size() != idols.size()) throw std::runtime_error("\"" + key + "\" doesn't have a part for each idol");
        for (size_t i = 0; i < idols.size(); ++i) idols[i][key] = parts[i % parts.size()];
    }
    return idols;
}

constexpr int PhotoWidth = 960, PhotoHeight = 600;  // none is shown larger

// Several idols side by side in one wide setting. The face is that of the last one.
CardArt PaintTogether(const CardTexts& texts, CardLook::Words words) {
    const std::string set = words.at("set");
    if (const auto light = words.find("light"); light != words.end()) words["set"] = light->second;  // from here on, only its light counts
    std::vector<Portrait> figures;
    for (const CardLook::Words& own : Split(words)) {
        CardLook look;
        look.Change(own);
        figures.push_back(DrawPortrait(texts.pictures, texts.PortraitOf(texts.pictures.IdolOf(own.at("who")), look, PhotoWidth, PhotoHeight)));
    }
    const std::string first = words.at("who").substr(0, words.at("who").find(','));
    Backdrop behind{.set = set,
                    .setting = texts.pictures.SettingOf(words.at("set")),
                    .width = PhotoWidth,
                    .height = PhotoHeight,
                    .colors = texts.ColorsOf(texts.pictures.IdolOf(first)),
                    .shownWidth = WideCard};
    behind.setting.near.clear();  // friends stand there
    return {PaintScene(texts.pictures, behind, figures), figures.back().face};
}

// Makes the edge transparent and the corners round.
Picture Rounded(Picture picture) {
    constexpr float edge = 16, radius = 44;
    const Vector2 middle(float(picture.width) / 2, float(picture.height) / 2);
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            const float across = std::abs(float(x) + 0.5f - middle.x) - (middle.x - edge - radius);
            const float down = std::abs(float(y) + 0.5f - middle.y) - (middle.y - edge - radius);
            const float outside = std::hypot(std::max(across, 0.0f), std::max(down, 0.0f)) - radius;
            picture.At(x, y).a = uint8_t(255 * std::clamp(0.5f - outside, 0.0f, 1.0f));
        }
    return picture;
}

std::vector<NamedLine> ReadPhotos(const CardTexts& texts, const std::string& file) {
    std::vector<std::string_view> words = CardLook::Names();
    words.insert(words.end(), {"light", "who"});
    Keys keys;
    for (const char* kind : {"photo", "header", "notice", "story", "slide", "banner"}) keys[kind] = words;
    std::vector<NamedLine> photos;
    EachLine(file, [&](const TextLine& text) {
        const NamedLine& line = photos.emplace_back(text, keys);
        line.Word(1, "its name");
        for (const char* key : {"set", "who"})
            if (!line.values.contains(key)) line.Fail("\"" + std::string(key) + "=...\" is missing");
        texts.Check(line);
    });
    return photos;
}

// A page of help has a picture of its topic and one of the idols. path: without ending
void WriteSlide(const std::string& texts, const std::string& topic, const Picture& art, const std::string& path) {
    constexpr int width = 640, height = 448, artWidth = 814, artHeight = 570;
    WriteFile(path + "_00.png", Rounded(SvgTemplate(texts, "help", {}).Draw(topic, 0, 0, width, width, height)).SmallPng());
    // Photos have more colours than SmallPng() keeps.
    WriteFile(path + "_01.png", Rounded(art.Cropped((art.width - artWidth) / 2, 0, artWidth, artHeight).Scaled(width, height)).Png());
}

}  // namespace

void WritePhotos(const CardTexts& texts, const std::string& list, const std::string& pictures, const std::string& bundles) {
    const std::string folder = texts.pictures.folder + "/photos";
    std::set<std::string> blogs;  // those that have a thumbnail
    const auto write = [&](const NamedLine& line) {
        const std::string &kind = line.words[0], &name = line.words[1];
        const auto& [art, face] = PaintTogether(texts, line.values);
        // Writes a strip, which is as wide as the whole picture, in another size.
        const auto put = [&art](const std::string& path, int top, int stripHeight, int width, int height, int quality = 86) {
            WriteFile(path + ".jpg", art.Cropped(0, top, art.width, stripHeight).Scaled(width, height).Jpeg(quality));
        };
        const size_t slash = name.find('/');  // most names are GROUP/OWN
        const std::string group = name.substr(0, slash), own = name.substr(slash == name.npos ? 0 : slash + 1);
        if (kind == "photo") {  // the first photo of a blog entry is also its thumbnail in lists
            put(InBundle(bundles, group, own), 0, art.height, 608, 380);
            if (blogs.insert(group).second) put(InBundle(bundles, group + "_thumb"), 12, 576, 360, 216);
        } else if (kind == "header") {  // the picture at the top of her blog
            constexpr int strip = 240;
            put(InBundle(bundles, "blog_header_" + name), std::clamp(int(face.middle.y) - strip / 2, 0, art.height - strip), strip, 960, 240);
        } else if (kind == "notice") put(InBundle(bundles, name), 0, art.height, 704, 440);  // for the navigator's news in the home
        else if (kind == "story") put(InBundle(bundles, group, own), 22, 540, 512, 288);     // for the list of main stories
        else if (kind == "slide") WriteSlide(folder, own, art, InBundle(bundles, "tutorial_info" + group, own));
        else put(pictures + "/" + name, 10, 387, 656, 264, 92);
    };
    for (const NamedLine& line : ReadPhotos(texts, folder + "/" + list + ".txt")) line.Run([&] { write(line); });
}

}  // namespace tools::figures
