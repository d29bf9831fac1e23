// Name plates and autographs: see Pictures.h. content/figures/plates.svg has their design, letters.txt the handwriting.
#include "tools/figures/pictures/Pictures.h"

#include <sstream>

#include "tools/shared/Handwriting.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/SvgTemplate.h"
#include "tools/shared/WriteFile.h"

namespace tools::figures {

namespace {

// Draws the name of each idol in the game server's list as a picture of 512 x 256 pixels. Idols
// who have an SR or SSR card also get an autograph in two inks. All of them come from one SVG
// design, filled from a single set of words, which holds name and colour at first and gains the
// handwriting's path and measures before the autographs are drawn.
std::string Text(float number) { return (std::ostringstream() << number).str(); }

}  // namespace

void WritePlates(const std::string& texts, const std::vector<Idol>& idols, const std::string& folder) {
    const Handwriting handwriting(texts + "/letters.txt");
    for (const JsonValue& one : ReadJson(texts + "/../server/idols.json")["idol_list"]) {
        const std::string id(one["resource_id"].Text()), name(one["name"].Text());
        const auto idol = std::ranges::find(idols, id, &Idol::id);
        const Color own = idol == idols.end() ? Color{1, 0.4f, 0.6f} : idol->color, deep = Maths::Lerp(own, Color(0.2f, 0.1f, 0.25f), 0.45f);
        SvgTemplate::Words words{{"$name", name}, {"$size", name.size() > 6 ? "88" : "100"}, {"$deep", ToHex(deep)}};
        // Takes `words` by reference, so each call draws with what the set holds by then.
        const auto write = [&](const std::string& ending, const std::string& layer) {
            WriteFile(InBundle(folder, id + ending) + ".png", SvgTemplate(texts, "plates", words).Draw(layer, 0, 0, 512, 512, 256).SmallPng());
        };
        write("_name", "name");
        bool signs = false;
        for (const JsonValue& rarity : one["cards"]) signs |= rarity.Text() == "SR" || rarity.Text() == "SSR";
        if (!signs) continue;
        const float width = handwriting.WidthOf(name);
        // Long names shrink to a width of 400: a width of 8 gives 50, and $left becomes 256 - 200
        // - 14 = 42. Short names stop at 74.
        const float scale = std::min(74.0f, 400 / width);
        words.insert({{"$path", handwriting.PathOf(name)},
                      {"$left", Text(256 - width * scale / 2 - 14)},
                      {"$scale", Text(scale)},
                      {"$edge", Text(16 / scale)},
                      {"$pen", Text(8 / scale)},
                      {"$kind", std::to_string(std::stoi(id.substr(0, 3)) % 4)}});
        for (const auto& [ending, ink] : {std::pair("_sign_sr", "#FFFFFF"), {"_sign_ssr", "#FFD466"}}) {
            // Assigned rather than inserted, as insert() would keep the first ink in the second
            // round.
            words["$ink"] = ink;
            write(ending, "autograph");
        }
    }
}

}  // namespace tools::figures
