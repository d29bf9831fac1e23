#include "tools/names/Entries.h"

#include <sstream>

#include "engine/core/Strings.h"
#include "tools/shared/ReadText.h"

namespace tools::names {

static void AddEntries(const std::string& file, const JsonValue& value, const std::string& member, std::vector<NamedEntry>& entries) {
    if (value.IsObject()) {
        for (const JsonValue& inner : value) AddEntries(file, inner, member + (member.empty() ? "" : ".") + std::string(inner.Key()), entries);
    } else if (value.IsList()) {
        for (const JsonValue& inner : value) AddEntries(file, inner, member, entries);
    } else if (value) {
        entries.push_back({member, std::string(value.Text()), PlaceOf(file, value), ""});
    }
}

std::string PlaceOf(const std::string& file, const JsonValue& value) { return file + ":" + std::to_string(value.Line()); }

std::vector<NamedEntry> ReadNamedEntries(const std::string& file) {
    std::vector<NamedEntry> entries;
    if (file.ends_with(".json")) {
        AddEntries(file, ReadJson(file), "", entries);
        return entries;
    }
    int number = 0;
    std::string head;
    for (const std::string& line : Strings::Split(ReadText(file), "\n")) {
        const std::string content = Strings::Trim(line), place = file + ":" + std::to_string(++number);
        if (content.empty() || content[0] == '#') continue;
        const bool isBelow = line[0] == ' ' || line[0] == '\t';
        if (!isBelow) head = content;
        const std::string below = isBelow ? head : "";
        const size_t end = content.find(' '), equals = content.find('=', end);
        const bool isPair = equals != content.npos && content.find_first_not_of(" +", end) == equals;
        const std::string key = content.substr(0, end), value = end == content.npos ? "" : Strings::Trim(content.substr((isPair ? equals : end) + 1));
        if (isPair) {
            for (const std::string& one : KeysOf(key)) {
                entries.push_back({"", one, place, below});
                entries.push_back({one, value, place, below});
            }
            continue;
        }
        entries.push_back({"", key, place, below});
        std::istringstream words(value);
        std::string before;  // what the member's name has after the key: "" for the first word, " 2" for the second, then the previous word
        for (std::string word; words >> word && word != "#"; before = before.empty() ? " 2" : " " + word)
            entries.push_back({key + before, word, place, below});
    }
    return entries;
}

}  // namespace tools::names
