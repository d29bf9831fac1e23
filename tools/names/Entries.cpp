#include "tools/names/Entries.h"

#include <sstream>

#include "engine/core/Strings.h"
#include "tools/shared/ReadText.h"

static void ReadEntriesOf(const JsonValue& value, const std::string& member, std::vector<NamedEntry>& entries) {
    if (value.IsObject()) {
        for (const JsonValue& inner : value) ReadEntriesOf(inner, member + (member.empty() ? "" : ".") + std::string(inner.Key()), entries);
    } else if (value.IsList()) {
        for (const JsonValue& inner : value) ReadEntriesOf(inner, member, entries);
    } else if (value) {
        entries.push_back({member, std::string(value.Text()), value.Line(), ""});
    }
}

std::vector<NamedEntry> ReadEntries(const std::string& file) {
    std::vector<NamedEntry> entries;
    if (file.ends_with(".json")) {
        ReadEntriesOf(ReadJson(file), "", entries);
        return entries;
    }
    int number = 0;
    std::string head;
    for (const std::string& line : Strings::Split(ReadText(file), "\n")) {
        ++number;
        const std::string content = Strings::Trim(line);
        if (content.empty() || content[0] == '#') continue;
        const bool isBelow = line[0] == ' ' || line[0] == '\t';
        if (!isBelow) head = content;
        const std::string below = isBelow ? head : "";
        const size_t end = content.find(' '), equals = content.find('=', end);
        const bool isPair = equals != content.npos && content.find_first_not_of(" +", end) == equals;
        const std::string key = content.substr(0, end), value = end == content.npos ? "" : Strings::Trim(content.substr((isPair ? equals : end) + 1));
        entries.push_back({"", key, number, below});
        if (isPair) entries.push_back({key, value, number, below});
        std::istringstream words(isPair ? "" : value);
        for (std::string before, word; words >> word && word != "#"; before = before.empty() ? " 2" : " " + word) entries.push_back({key + before, word, number, below});
    }
    return entries;
}
