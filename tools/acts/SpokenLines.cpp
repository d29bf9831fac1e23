#include "tools/acts/Acts.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "tools/shared/ReadText.h"
#include "tools/shared/WriteFile.h"

namespace tools::acts {
namespace {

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

// An idol says a line if she can do one of the acts that have it. Lines without an act are for all.
bool CanSay(const Idol& idol, const std::string& name, const Acts& acts) {
    bool isOfActs = false;
    for (const auto& [key, act] : acts.acts)
        for (const TextLine& line : act.lines) {
            if (line.words.size() < 2 || line.words[0] != "say" || FirstLine(line.words[1]) != name) continue;
            if (CanDo(idol, act)) return true;
            isOfActs = true;
        }
    return !isOfActs;
}

}  // namespace

std::string FirstLine(const std::string& name) {
    constexpr std::string_view several = "_xxx";
    return name.ends_with(several) ? name.substr(0, name.size() - several.size()) + "_1" : name;
}

std::set<std::string> WriteSpokenLines(const std::string& file, const Acts& acts, const std::vector<Idol>& idols, const std::string& output) {
    std::set<std::string> names;
    std::string texts, name, missing;
    TextLine head;
    std::map<std::string, std::string> said;  // by code, category or "all"
    const auto finish = [&] {
        if (name.empty()) return;
        const bool isFurther = !name.ends_with("_1") && names.contains(name.substr(0, name.rfind('_')) + "_1");
        for (const Idol& idol : idols) {
            const std::string* words = nullptr;
            for (const std::string& who : {std::string("all"), idol.temper, idol.code})
                if (const auto own = said.find(who); own != said.end()) words = &own->second;
            const auto parts = Strings::Split(name, "/");
            if (words) texts += "system_" + parts[0] + "_" + idol.code + "_" + parts[1] + "_" + idol.code + " = " + *words + "\n";
            else if (!isFurther && !idol.code.starts_with('9') && CanSay(idol, name, acts)) missing += (missing.empty() ? "" : "\n") + Format("{0}:{1}: write what {2} says here", head.file, head.number, idol.code);
        }
        said.clear();
    };
    for (const TextLine& line : ReadLines(file)) {
        if (!line.isIndented) {
            finish();
            head = line;
            name = line.Word(1, "SHEET/LABEL");
            if (Strings::Split(name, "/").size() != 2) line.Fail("a line's name must be SHEET/LABEL");
            names.insert(name);
            continue;
        }
        const std::string& who = line.words[0];
        if (who != "all" && !std::ranges::count(Tempers, who)) MustBeIdol(line, who, idols);
        std::string& text = said[who];
        text += line.Text(1);
        if (HasOddBraces(text)) line.Fail("braces can only hold {$P$}, the idol's word for the producer");
    }
    finish();
    if (!missing.empty()) throw Misread(missing);
    WriteFile(output + "/texts/md/homelines.txt", texts);
    return names;
}

}  // namespace tools::acts
