// Finds names of things that don't exist: texts, bundles, cues, items, cards and the like. Rules.cpp lists most places where content
// names them; UsedTexts finds the keys of texts in templates and code.
#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

namespace tools::names {

struct NamesFound {
    std::set<std::string> faults;                         // each is "file:line: what" or "file: what"
    std::map<std::string, std::set<std::string>> unused;  // the kinds "text" and "value": names to which no template or code refers
};
// The first root is content/, beside which the code lies; the other roots hold generated content of the same form. `packed` has the names of
// bundles and pictures, by kind.
NamesFound CheckNames(const std::vector<std::string>& roots, const std::map<std::string, std::set<std::string>>& packed);

// What a new idol, song or the like still lacks: content/server/needs.txt lists what each kind needs.
std::set<std::string> FindNeeds(const std::string& content);

}  // namespace tools::names
