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

constexpr float Slant = 0.28f;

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

struct Autograph {
    std::string path;  // for SVG, in the letters' units with y downward
    float width;
};
Autograph Written(const std::map<char, Letter>& letters, const std::string& name) {
    std::vector<PenStroke> word, dots;
    float x = 0;
    for (const char c : name) {
        const auto letter = letters.find(c);
        if (letter == letters.end()) throw std::runtime_error("letters.txt has no " + std::string(1, c));
        const bool isGreat = x == 0;
        for (size_t part = 0; part < letter->second.parts.size(); ++part) {
            std::vector<PenStroke>& to = part == 0 || isGreat ? word : dots;
            const bool joins = part == 0 && !isGreat && letter->second.joins && !word.empty();
            const std::vector<PenStroke>& strokes = letter->second.parts[part];
            for (const PenStroke& stroke : strokes) {
                if (&stroke != &strokes[0]) to.push_back({to.back().back()});  // a corner
                else if (!joins) to.emplace_back();
                for (const Vector2 point : stroke) to.back().push_back({point.x + x, point.y});
            }
        }
        x += letter->second.width;
    }
    word.insert(word.end(), dots.begin(), dots.end());
    std::ostringstream path;
    const auto put = [&](Vector2 p) { path << p.x + p.y * Slant << ' ' << -p.y << ' '; };
    for (const PenStroke& s : word) {
        path << 'M', put(s[0]);
        for (size_t i = 0; i + 1 < s.size(); ++i) {  // smooth through all points
            const Vector2 before = s[i ? i - 1 : 0], after = s[std::min(i + 2, s.size() - 1)];
            path << 'C', put(s[i] + (s[i + 1] - before) * (1 / 6.0f)), put(s[i + 1] - (after - s[i]) * (1 / 6.0f)), put(s[i + 1]);
        }
    }
    return {path.str(), x};
}

// A line below the name, and one of four small signs.
std::string Flourish(int idol, const std::string& color) {
    static constexpr const char* signs[] = {"M0 9C-16-4-8-14 0-6 8-14 16-4 0 9z", "M0-12 3.5-4 12-3.5 5.5 2.3 7.5 11 0 6.2-7.5 11-5.5 2.3-12-3.5-3.5-4z",
                                            "M4-11A11 11 0 1 0 11 5 9 9 0 0 1 4-11z", "M0-12q2 10 12 12-10 2-12 12-2-10-12-12 10-2 12-12z"};
    return "<path d=\"M96 214Q240 184 404 200\" fill=\"none\" stroke=\"" + color +
           "\" stroke-width=\"6\" stroke-linecap=\"round\"/><path transform=\"translate(436 196) scale(1.7)\" d=\"" + signs[idol % 4] + "\" fill=\"" +
           color + "\"/>";
}

}  // namespace

void WritePlates(const std::string& texts, const std::vector<Idol>& idols, const std::string& folder) {
    const std::map<char, Letter> letters = ReadLetters(texts + "/letters.txt");
    const auto write = [&](const std::string& name, const std::string& body) {
        const std::string text = "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"512\" height=\"256\" viewBox=\"0 0 512 256\">" + body + "</svg>";
        WriteFile(InBundle(folder, name) + ".png", SvgTemplate(text, name).Draw().SmallPng());
    };
    for (const JsonValue& one : ReadJson(texts + "/../server/idols.json")["idol_list"]) {
        const std::string id(one["resource_id"].Text()), name(one["name"].Text());
        Color own{1, 0.4f, 0.6f};
        for (const Idol& idol : idols)
            if (idol.id == id) own = idol.color;
        const std::string deep = ToHex(Maths::Lerp(own, Color(0.2f, 0.1f, 0.25f), 0.45f)),
                          label = " x=\"256\" y=\"158\" text-anchor=\"middle\">" + name + "</text>";
        const std::string font = "<g font-family=\"'M PLUS 1'\" font-weight=\"900\" font-size=\"" + std::to_string(name.size() > 6 ? 88 : 100) +
                                 "\" stroke-linejoin=\"round\">";
        write(id + "_name", font + "<text stroke=\"" + deep + "\" stroke-width=\"22\" fill=\"" + deep + "\"" + label + "<text fill=\"#FFF\"" + label + "</g>");
        bool signs = false;
        for (const JsonValue& rarity : one["cards"]) signs |= rarity.Text() == "SR" || rarity.Text() == "SSR";
        if (!signs) continue;
        const auto& [path, width] = Written(letters, name);
        const float scale = std::min(74.0f, 400 / width);
        std::ostringstream place;
        place << "<path transform=\"translate(" << 256 - width * scale / 2 - 14 << " 168) scale(" << scale << ")\" d=\"" << path
              << "\" fill=\"none\" stroke-linecap=\"round\" stroke-linejoin=\"round\" ";
        const int number = std::stoi(id.substr(0, 3));
        for (const auto& [kind, ink] : {std::pair("_sign_sr", "#FFFFFF"), {"_sign_ssr", "#FFD466"}}) {
            std::ostringstream both;
            both << "<g opacity=\"0.55\">" << place.str() << "stroke=\"" << deep << "\" stroke-width=\"" << 16 / scale << "\"/></g>" << place.str()
                 << "stroke=\"" << ink << "\" stroke-width=\"" << 8 / scale << "\"/>" << Flourish(number, ink);
            write(id + kind, both.str());
        }
    }
}

}  // namespace tools::figures
