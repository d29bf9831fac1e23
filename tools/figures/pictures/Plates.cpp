// Name plates and autographs: see Pictures.h. content/figures/plates.svg has their design, letters.txt the handwriting.
#include "tools/figures/pictures/Pictures.h"

#include <map>
#include <sstream>
#include <stdexcept>

#include "tools/shared/Lines.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/SvgTemplate.h"
#include "tools/shared/WriteFile.h"

namespace tools::figures {

namespace {

using PenStroke = std::vector<Vector2>;

struct Letter {
    float width = 0;
    bool joins = true;
    std::vector<std::vector<PenStroke>> parts;  // each is written without lifting the pen; its strokes meet in corners
};

std::map<char, Letter> ReadLetters(const std::string& file) {
    std::map<char, Letter> letters;
    for (const TextLine& line : ReadLines(file)) {
        if (line.words[0].size() != 1) line.Fail("\"" + line.words[0] + "\" is not a letter");
        Letter letter;
        letter.width = float(line.Number(1, "where the next letter begins"));
        letter.parts.push_back({PenStroke()});
        for (size_t i = 2; i < line.words.size(); ++i) {
            const std::string& word = line.words[i];
            if (word == "|") letter.joins = false;
            else if (word == "/") letter.parts.back().emplace_back();
            else if (word == ";") letter.parts.push_back({PenStroke()});
            else if (const std::vector<float> at = ParseNumbers(line, word); at.size() == 2) letter.parts.back().back().push_back({at[0], at[1]});
            else line.Fail("\"" + word + "\" is not a point");
        }
        for (const std::vector<PenStroke>& part : letter.parts)
            if (std::ranges::any_of(part, &PenStroke::empty)) line.Fail("there is no point between two signs");
        letters[line.words[0][0]] = std::move(letter);
    }
    return letters;
}

// The strokes of a name in handwriting, in the letters' units: first those without lifting the pen, then dots and dashes.
std::vector<PenStroke> StrokesOf(const std::map<char, Letter>& letters, const std::string& name) {
    std::vector<PenStroke> word, dots;
    float x = 0;
    for (const char c : name) {
        const auto letter = letters.find(c);
        if (letter == letters.end()) throw std::runtime_error("letters.txt has no " + std::string(1, c));
        const bool isGreat = x == 0;
        for (const std::vector<PenStroke>& part : letter->second.parts) {
            const bool isFirst = &part == &letter->second.parts[0], joins = isFirst && !isGreat && letter->second.joins && !word.empty();
            std::vector<PenStroke>& to = isFirst || isGreat ? word : dots;
            for (const PenStroke& stroke : part) {
                if (&stroke != &part[0]) to.push_back({to.back().back()});  // a corner
                else if (!joins) to.emplace_back();
                for (const Vector2 point : stroke) to.back().push_back({point.x + x, point.y});
            }
        }
        x += letter->second.width;
    }
    word.insert(word.end(), dots.begin(), dots.end());
    return word;
}

// Slanting and smooth through all points, with y downward.
std::string SvgPath(const std::vector<PenStroke>& strokes) {
    constexpr float slant = 0.28f;
    std::ostringstream path;
    const auto put = [&](Vector2 point) { path << point.x + point.y * slant << ' ' << -point.y << ' '; };
    for (const PenStroke& stroke : strokes) {
        path << 'M';
        put(stroke[0]);
        for (size_t i = 0; i + 1 < stroke.size(); ++i) {
            const Vector2 from = stroke[i], to = stroke[i + 1], before = stroke[i ? i - 1 : 0], after = stroke[std::min(i + 2, stroke.size() - 1)];
            path << 'C';
            put(from + (to - before) * (1 / 6.0f));
            put(to - (after - from) * (1 / 6.0f));
            put(to);
        }
    }
    return path.str();
}

std::string Text(float number) { return (std::ostringstream() << number).str(); }

}  // namespace

std::string HandwritingOf(const std::string& texts, std::span<const std::string> words) {
    constexpr float gap = 0.55f;
    const std::map<char, Letter> letters = ReadLetters(texts + "/letters.txt");
    std::vector<PenStroke> strokes;
    float x = 0;
    for (const std::string& word : words) {
        for (PenStroke& stroke : StrokesOf(letters, word)) {
            for (Vector2& point : stroke) point.x += x;
            strokes.push_back(std::move(stroke));
        }
        for (const char c : word) x += letters.at(c).width;
        x += gap;
    }
    return SvgPath(strokes);
}

void WritePlates(const std::string& texts, const std::vector<Idol>& idols, const std::string& folder) {
    const std::map<char, Letter> letters = ReadLetters(texts + "/letters.txt");
    for (const JsonValue& one : ReadJson(texts + "/../server/idols.json")["idol_list"]) {
        const std::string id(one["resource_id"].Text()), name(one["name"].Text());
        const auto idol = std::ranges::find(idols, id, &Idol::id);
        const Color own = idol == idols.end() ? Color{1, 0.4f, 0.6f} : idol->color, deep = Maths::Lerp(own, Color(0.2f, 0.1f, 0.25f), 0.45f);
        SvgTemplate::Words words{{"$name", name}, {"$size", name.size() > 6 ? "88" : "100"}, {"$deep", ToHex(deep)}};
        const auto write = [&](const std::string& ending, const std::string& layer) {
            WriteFile(InBundle(folder, id + ending) + ".png", SvgTemplate(texts, "plates", words).Draw(layer, 0, 0, 512, 512, 256).SmallPng());
        };
        write("_name", "name");
        bool signs = false;
        for (const JsonValue& rarity : one["cards"]) signs |= rarity.Text() == "SR" || rarity.Text() == "SSR";
        if (!signs) continue;
        const std::string path = SvgPath(StrokesOf(letters, name));
        float width = 0;
        for (const char c : name) width += letters.at(c).width;
        const float scale = std::min(74.0f, 400 / width);
        words.insert({{"$path", path}, {"$left", Text(256 - width * scale / 2 - 14)}, {"$scale", Text(scale)},
                      {"$edge", Text(16 / scale)}, {"$pen", Text(8 / scale)}, {"$kind", std::to_string(std::stoi(id.substr(0, 3)) % 4)}});
        for (const auto& [ending, ink] : {std::pair("_sign_sr", "#FFFFFF"), {"_sign_ssr", "#FFD466"}}) {
            words["$ink"] = ink;
            write(ending, "autograph");
        }
    }
}

}  // namespace tools::figures
