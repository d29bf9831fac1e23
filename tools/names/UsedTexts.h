// Checks the keys of texts in templates and code.
#pragma once
#include <map>
#include <set>
#include <string>

namespace tools::names {

class UsedTexts {
public:
    using Names = std::map<std::string, std::string>;

    // texts: what players read, by key. others: names of pictures and voices, which look like keys.
    UsedTexts(Names texts, std::set<std::string> others);

    void Check(const std::string& file, std::set<std::string>& faults);  // the file is a template or code
    std::set<std::string> Unused(const Names& known) const;              // the keys to which no checked file refers

private:
    const Names texts_;
    const std::set<std::string> others_;
    std::set<std::string, std::less<>> beginnings_;  // the first two or more words of each key, such as "home_room" of "home_room_name"
    std::set<std::string> quoted_;                   // strings in quotation marks
};

}  // namespace tools::names
