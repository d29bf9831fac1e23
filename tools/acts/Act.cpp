/*
 * Parses the list of idols and the text of acts, and answers who can do an act. ReadActs checks
 * the heads and only collects the indented lines below them; CanDo later picks out those that name
 * idols and ignores the others.
 */
#include "tools/acts/Act.h"

#include <algorithm>

#include "tools/shared/ReadText.h"

namespace tools::acts {

std::vector<Idol> ReadIdols(const std::string& path) {
    std::vector<Idol> idols;
    for (const JsonValue& idol : ReadJson(path)["idols"])
        if (const std::string code(idol["id"].Text()); !code.ends_with("_v2")) idols.push_back({code, std::string(idol["manner"].Text())});
    return idols;
}

void MustBeIdol(const TextLine& line, const std::string& code, const std::vector<Idol>& idols) {
    if (!std::ranges::count(idols, code, &Idol::code)) line.Fail("there is no idol \"" + code + "\"");
}

Acts ReadActs(const std::string& path) {
    Acts all;
    // Points into one of the two maps. It stays valid while more acts are added, because std::map
    // doesn't move its elements.
    Act* act = nullptr;
    for (const TextLine& line : ReadLines(path)) {
        if (line.isIndented && act) {
            act->lines.push_back(line);
            continue;
        }
        const std::string& what = line.words[0];
        if (what != "act" && what != "touched") line.Fail("\"" + what + "\" is unknown here");
        act = &(what == "act" ? all.acts : all.reactions)[line.Word(1, "its name")];
        const std::string& pose = line.Word(2, "stand or sit");
        if (pose != "stand" && pose != "sit") line.Fail("the pose must be \"stand\" or \"sit\"");
        *act = {line, {}};
    }
    return all;
}

// Lines apply in order, and without a "who" line everybody can. "who" sets the answer anew, so it
// must stand before "also" and "never": for a cool idol, "who cute" gives false, "also" with her
// code makes it true, and a "never" with her code after that makes it false again.
bool CanDo(const Idol& idol, const Act& act) {
    bool can = true;
    for (const TextLine& line : act.lines) {
        const bool isNamed = std::ranges::count(line.words, idol.code) > 0;
        if (line.words[0] == "who") can = isNamed || std::ranges::count(line.words, idol.temper) || std::ranges::count(line.words, "any");
        else if (line.words[0] == "also") can |= isNamed;
        else if (line.words[0] == "never") can &= !isNamed;
    }
    return can;
}

std::string FirstLine(const std::string& name) {
    constexpr std::string_view several = "_xxx";
    return name.ends_with(several) ? name.substr(0, name.size() - several.size()) + "_1" : name;
}

}  // namespace tools::acts
