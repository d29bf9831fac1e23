/*
 * Paints the pictures that a text file describes and writes each in the cuts its kind calls for. A
 * line gives a kind, a name and KEY=VALUE words; the painter makes one large picture of them,
 * which is then cropped and scaled. A failure on the way is thrown again with file and line number
 * and ends the run. A file that can't be read counts as empty, so nothing is written.
 */
#include "tools/figures/Photos.h"

#include <algorithm>
#include <set>
#include <sstream>
#include <stdexcept>

#include "engine/data/Files.h"
#include "tools/figures/Model.h"

namespace Figures {

namespace {

constexpr int Quality = 86;

// "a,b" in several words: the first belongs to the first idol.
std::vector<CardPainter::Words> Split(const CardPainter::Words& told) {
    const auto pieces = [](const std::string& text) {
        std::vector<std::string> all(1);
        for (const char c : text)
            if (c == ',') all.emplace_back();
            else all.back() += c;
        return all;
    };
    // The number of idols follows from `who`, which must be there. With who=a,b pose=sit,stand
    // face=smile, each gets her own pose and both smile. A list of several parts that is shorter
    // than `who` leaves the later idols without that key.
    std::vector<CardPainter::Words> idols(pieces(told.at("who")).size());
    for (const auto& [key, value] : told) {
        const auto parts = pieces(value);
        for (size_t i = 0; i < idols.size(); ++i)
            if (i < parts.size()) idols[i][key] = parts[i];
            else if (parts.size() == 1) idols[i][key] = value;
    }
    return idols;
}

}  // namespace

void WritePhotos(CardPainter& painter, const std::string& file, const std::string& bundles, const std::string& banners) {
    std::istringstream lines(Files::Read(file).value_or(""));
    std::set<std::string> known;
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        if (const size_t note = line.find("# "); note != line.npos) line.resize(note);
        std::istringstream words(line);
        std::string kind, name, word;
        if (!(words >> kind >> name)) continue;
        CardPainter::Words told;
        while (words >> word) told[word.substr(0, word.find('='))] = word.substr(word.find('=') + 1);
        try {
            // Copied before it leaves `told`, since the idols don't get the scene's set; under the
            // same key they get the value of `light`, if there is one.
            const std::string set = told.at("set");
            told.erase("set");
            if (const auto light = told.find("light"); light != told.end()) told["set"] = light->second;
            const Picture art = painter.PaintTogether(set, Split(told));
            const auto bundle = [&](const std::string& of, const std::string& asset, const Picture& picture) {
                WriteFile(bundles + "/" + of + ".engine3d/" + asset + ".jpg", picture.Jpeg(Quality));
            };
            if (kind == "photo") {  // BLOG/NAME; the first one of an entry is its face in lists, too
                const size_t slash = name.find('/');
                const std::string blog = name.substr(0, slash);
                bundle(blog, name.substr(slash + 1), art.Scaled(608, 380));
                // 768 rows of a picture 1280 wide have the thumbnail's proportions, 5:3.
                if (known.insert(blog).second) bundle(blog + "_thumb", blog + "_thumb", art.Cropped(0, 16, art.width, 768).Scaled(360, 216));
            } else if (kind == "header") {  // above all that she writes
                constexpr int high = 320;
                // Centred on the face just painted, but kept inside the picture: a face at 300
                // makes it start at row 140, one at 100 at row 0.
                const int top = std::clamp(int(painter.FacePlace().y) - high / 2, 0, art.height - high);
                bundle("blog_header_" + name, "blog_header_" + name, art.Cropped(0, top, art.width, high).Scaled(960, 240));
            } else if (kind == "notice") bundle(name, name, art.Scaled(704, 440));  // of the navigator's news at home
            else if (kind == "banner") WriteFile(banners + "/" + name + ".jpg", art.Cropped(0, 14, art.width, 516).Scaled(656, 264).Jpeg(92));
            else throw std::runtime_error("what is \"" + kind + "\"?");
        } catch (const std::exception& error) {
            throw std::runtime_error(file + ":" + std::to_string(number) + ": " + error.what());
        }
    }
}

}  // namespace Figures
