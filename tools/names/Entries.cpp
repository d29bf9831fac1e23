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

// Adds the values of a line like "KEY = VALUE", "KEY += VALUE" or "KEY WORD WORD...". The key itself is an entry, too, without a member.
static void AddLine(const std::string& line, const std::string& place, const std::string& below, std::vector<NamedEntry>& entries) {
    const auto add = [&](const std::string& member, const std::string& value) { entries.push_back({member, value, place, below}); };
    const size_t end = line.find(' '), equals = line.find('=', end);
    const std::string key = line.substr(0, end);
    if (equals != line.npos && line.find_first_not_of(" +", end) == equals) {
        for (const std::string& one : KeysOf(key)) {
            add("", one);
            add(one, Strings::Trim(line.substr(equals + 1)));
        }
        return;
    }
    add("", key);
    std::istringstream words(line.substr(key.size()));
    std::string before;  // what the member's name has after the key: "" for the first word, " 2" for the second, then the previous word
    for (std::string word; words >> word && word != "#"; before = before.empty() ? " 2" : " " + word) add(key + before, word);
}

std::string PlaceOf(const std::string& file, const JsonValue& value) { return file + ":" + std::to_string(value.Line()); }

std::vector<NamedEntry> ReadNamedEntries(const std::string& file) {
    std::vector<NamedEntry> entries;
    if (file.ends_with(".json")) {
        AddEntries(file, ReadJson(file), "", entries);
        return entries;
    }
    int number = 0;
    std::string head;  // the latest line that isn't indented
    for (const std::string& line : Strings::Split(ReadText(file), "\n")) {
        const std::string content = Strings::Trim(line);
        ++number;
        if (content.empty() || content[0] == '#') continue;
        const bool isIndented = line[0] == ' ' || line[0] == '\t';
        if (!isIndented) head = content;
        AddLine(content, file + ":" + std::to_string(number), isIndented ? head : "", entries);
    }
    return entries;
}

}  // namespace tools::names
