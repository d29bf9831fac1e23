// Refuses names that nothing bears. Code, templates, tables and the server's data name texts, bundles, cues, items, cards and
// the like; the table in Rules.cpp tells where, and what must be there for each.
#pragma once
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "tools/names/Entries.h"
#include "tools/names/Rules.h"

class Names {
public:
    // The code lies beside the first root; others, of the same form, hold what tools have made of it.
    explicit Names(std::vector<std::string> roots) : roots_(std::move(roots)) {}

    void Know(std::string_view kind, std::string name, std::string place = "") { known_[std::string(kind)].emplace(std::move(name), std::move(place)); }
    std::set<std::string> Faults();  // "file:line: what"
    std::set<std::string> Unmet(std::string_view kind) const;  // after that: keys of texts, or of values, that nobody asks for

private:
    const std::vector<NamedEntry>& EntriesOf(const std::string& file);
    std::vector<std::string> FilesOf(std::string_view pattern) const;
    void Learn();
    std::string PlaceOf(const std::string& kind, const std::string& name, const std::string& place) const;
    std::string ModelOf(const std::string& kind, std::string_view form, const std::string& name) const;
    void Check(const std::string& file, const NamedEntry& entry, std::string_view wanted);
    void CheckTexts(const std::string& file);  // in templates and code
    void CheckSigns(const std::string& file, const NamedEntry& entry);
    void CheckPosters();

    std::vector<std::string> roots_;
    std::map<std::string, std::vector<NamedEntry>> entries_;  // by file
    std::map<std::string, std::map<std::string, std::string>, std::less<>> known_;  // by kind; where each is written, if it's known
    std::set<std::string, std::less<>> textBeginnings_;  // of two words and more
    std::set<std::string> quoted_;                        // in templates and code
    std::map<std::string, int, std::less<>> values_;      // how many a text takes, if any
    std::set<std::string> missing_, faults_;
};
