// What idols say in the home: declared in Acts.h.
#include "tools/acts/Acts.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "sound/IdolCodes.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/WriteFile.h"

namespace tools::acts {
namespace {

// Everybody can do an act, unless its lines "who", "also" and "never" tell otherwise. The later line counts.
bool CanDo(const Idol& idol, const Act& act) {
    bool can = true;
    for (const TextLine& line : act.lines) {
        const auto names = [&](std::string_view whom) { return std::ranges::count(line.words, whom) > 0; };
        const std::string& what = line.words[0];
        if (what == "who") can = names(idol.code) || names(idol.temper) || names("any");
        if (what == "also" && names(idol.code)) can = true;
        if (what == "never" && names(idol.code)) can = false;
    }
    return can;
}

// An idol says a line if she can do one of the acts that have it. Lines without an act are for all.
bool CanSay(const Idol& idol, const std::string& name, const Acts& acts) {
    bool isOfActs = false;
    for (const auto& [key, act] : acts.acts)
        for (const TextLine& line : act.lines) {
            const bool isSaid = line.words[0] == "say" && line.words.size() > 1 && FirstLine(line.words[1]) == name;
            if (!isSaid) continue;
            if (CanDo(idol, act)) return true;
            isOfActs = true;
        }
    return !isOfActs;
}

struct SpokenLine {
    TextLine head;
    std::string name;
    std::map<std::string, std::string> words;  // by code, category or "all"

    const std::string* WordsOf(const Idol& idol) const {  // her own words come before those of her category, and these before those of all
        const std::string* own = nullptr;
        for (const std::string& who : {std::string("all"), idol.temper, idol.code})
            if (const auto found = words.find(who); found != words.end()) own = &found->second;
        return own;
    }
};

std::vector<SpokenLine> ReadSpokenLines(const std::string& file, const std::vector<Idol>& idols) {
    std::vector<SpokenLine> all;
    for (const TextLine& line : ReadLines(file)) {
        if (!line.isIndented) {
            const std::string& name = line.Word(1, "SHEET/LABEL");
            if (line.words[0] != "line" || Strings::Split(name, "/").size() != 2) line.Fail("write it as: line SHEET/LABEL");
            if (std::ranges::count(all, name, &SpokenLine::name)) line.Fail("there is another line \"" + name + "\"");
            all.push_back({line, name, {}});
            continue;
        }
        if (all.empty()) line.Fail("these words belong to no line");
        const std::string& who = line.words[0];
        if (who != "all" && !std::ranges::count(Tempers, who)) MustBeIdol(line, who, idols);
        const auto [words, isNew] = all.back().words.emplace(who, line.Text(1));
        if (!isNew) line.Fail("\"" + who + "\" has other words above");
        if (HasOddBraces(words->second)) line.Fail("braces can only hold {$P$}, the idol's word for the producer");
    }
    return all;
}

// Whether it is said in turn with an earlier one: "greet_2" after "greet_1"
bool IsFurther(const std::string& name, const std::set<std::string>& earlier) {
    const std::string first = name.substr(0, name.rfind('_')) + "_1";
    return name != first && earlier.contains(first);
}

}  // namespace

std::string FirstLine(const std::string& name) {
    constexpr std::string_view several = "_xxx";
    return name.ends_with(several) ? name.substr(0, name.size() - several.size()) + "_1" : name;
}

std::set<std::string> WriteSpokenLines(const std::string& file, const Acts& acts, const std::vector<Idol>& idols, const std::string& output) {
    std::set<std::string> names;
    std::string texts, missing;
    for (const SpokenLine& line : ReadSpokenLines(file, idols)) {
        const bool isNeeded = !IsFurther(line.name, names);
        names.insert(line.name);
        const auto parts = Strings::Split(line.name, "/");
        for (const Idol& idol : idols) {
            if (const std::string* const words = line.WordsOf(idol))
                texts += "system_" + parts[0] + "_" + idol.code + "_" + parts[1] + "_" + idol.code + " = " + *words + "\n";
            else if (isNeeded && !Ovra::IsOfStaff(idol.code) && CanSay(idol, line.name, acts))
                missing += (missing.empty() ? "" : "\n") + Format("{0}:{1}: write what {2} says here", file, line.head.number, idol.code);
        }
    }
    if (!missing.empty()) throw Misread(missing);
    WriteFile(output + "/texts/md/homelines.txt", texts);
    return names;
}

}  // namespace tools::acts
