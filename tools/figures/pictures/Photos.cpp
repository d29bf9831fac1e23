#include "tools/figures/pictures/Pictures.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "engine/core/Strings.h"
#include "tools/shared/SvgTemplate.h"

namespace tools::figures {

namespace {

constexpr int Quality = 86;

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

// Her R card; staff have none, but the same words count for them.
Card CardOf(const CardTexts& texts, const std::string& who) {
    const Idol& idol = texts.pictures.IdolOf(who);
    for (const Card& card : texts.cards)
        if (card.rarity == Card::R && &texts.IdolOf(card) == &idol) return card;
    return {who, int(&idol - texts.pictures.idols.data()), 0, Card::R};
}

// Several idols side by side in one wide setting. Values that aren't given for an idol are those of her R card. The face is that of the last one.
CardArt PaintTogether(const CardTexts& texts, CardLook::Words words) {
    const std::string set = words.at("set");
    if (const auto light = words.find("light"); light != words.end()) words["set"] = light->second;  // figures get the light of that setting
    std::vector<Portrait> figures;
    for (const CardLook::Words& own : Split(words)) {
        const Card card = CardOf(texts, own.at("who"));
        CardLook look = texts.LookOf(card);
        look.Change(own);
        figures.push_back(DrawPortrait(texts.pictures, texts.PortraitOf(texts.IdolOf(card), look, WideCard, CardHeight)));
    }
    const std::string first = words.at("who").substr(0, words.at("who").find(','));
    Backdrop behind{.drawing = set, .setting = texts.pictures.SettingOf(set), .colors = texts.ColorsOf(CardOf(texts, first)),
                    .width = WideCard, .height = CardHeight, .wide = WideCard};
    behind.setting.near.clear();  // it would cover friends
    return {PaintScene(texts.pictures, behind, figures), figures.back().face};
}

// Makes the edge transparent and the corners round.
Picture Rounded(Picture picture) {
    constexpr float edge = 16, radius = 44;
    const Vector2 middle(float(picture.width) / 2, float(picture.height) / 2);
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            const Vector2 from(
                std::abs(float(x) + 0.5f - middle.x) - (middle.x - edge - radius), std::abs(float(y) + 0.5f - middle.y) - (middle.y - edge - radius));
            const float outside = std::hypot(std::max(from.x, 0.0f), std::max(from.y, 0.0f)) - radius;
            picture.At(x, y).a = uint8_t(255 * std::clamp(0.5f - outside, 0.0f, 1.0f));
        }
    return picture;
}

}  // namespace

void WritePhotos(const CardTexts& texts, const std::string& list, const std::string& pictures, const std::string& bundles) {
    std::set<std::string> blogs;  // those that have a thumbnail
    Keys keys;
    for (const char* kind : {"photo", "header", "notice", "story", "slide", "banner"})
        keys[kind] = {"set", "light", "who", "wear", "pose", "prop", "face", "shot", "side"};
    EachLine(texts.pictures.drawings + "/" + list + ".txt", [&](const TextLine& text) {
        const NamedLine line(text, keys);
        const std::string &kind = line.words[0], &name = line.Word(1, "its name");
        for (const char* key : {"set", "who"})
            if (!line.values.contains(key)) line.Fail("\"" + std::string(key) + "=...\" is missing");
        if (const std::string side = line.Text("side"); !side.empty()) ParseNumbers(line, side);
        const auto& [art, face] = PaintTogether(texts, line.values);
        const auto cut = [&art](int top, int high, int width, int height) { return art.Cropped(0, top, art.width, high).Scaled(width, height); };
        const auto put = [&](const std::string& path, const Picture& picture) { WriteFile(path + ".jpg", picture.Jpeg(Quality)); };
        const size_t slash = name.find('/');
        const std::string group = name.substr(0, slash), own = name.substr(slash == name.npos ? 0 : slash + 1);
        if (kind == "photo") {  // BLOG/NAME; the first photo of a blog entry is also its thumbnail in lists
            put(bundles + "/" + group + ".engine3d/" + own, cut(0, art.height, 608, 380));
            if (blogs.insert(group).second) put(InBundle(bundles, group + "_thumb"), cut(16, 768, 360, 216));
        } else if (kind == "header") {  // the picture at the top of her blog
            constexpr int high = 320;
            put(InBundle(bundles, "blog_header_" + name), cut(std::clamp(int(face.middle.y) - high / 2, 0, art.height - high), high, 960, 240));
        } else if (kind == "notice") {  // for the navigator's news in the home
            put(InBundle(bundles, name), cut(0, art.height, 704, 440));
        } else if (kind == "story") {  // BUNDLE/NAME: for the list of main stories
            put(bundles + "/" + group + ".engine3d/" + own, cut(30, 720, 512, 288));
        } else if (kind == "slide") {  // SET/PAGE; a page has a picture of its topic and one of the idols
            const std::string page = bundles + "/tutorial_info" + group + ".engine3d/" + own;
            constexpr int wide = 640, high = 448, widest = 1086;  // widest: the width that is cut out of `art`
            const SvgTemplate help(texts.pictures.drawings, "help", {});
            WriteFile(page + "_00.png", Rounded(help.Draw(own, 0, 0, wide, wide, high)).SmallPng());
            WriteFile(page + "_01.png", Rounded(art.Cropped((art.width - widest) / 2, 0, widest, 760).Scaled(wide, high)).SmallPng());
        } else {
            WriteFile(pictures + "/" + name + ".jpg", cut(14, 516, 656, 264).Jpeg(92));
        }
    });
}

}  // namespace tools::figures
