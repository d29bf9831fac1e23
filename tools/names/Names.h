// Finds references to things that don't exist. Code, templates, tables and the server's data refer by name to texts, bundles,
// cues, items, cards and the like; the table in Rules.cpp lists where, and what must exist for each.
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
    // The code lies beside the first root; the other roots hold generated content of the same form.
    explicit Names(std::vector<std::string> roots) : roots_(std::move(roots)) {}

    void Know(std::string_view kind, std::string name, std::string place = "") { known_[std::string(kind)].emplace(std::move(name), std::move(place)); }
    std::set<std::string> Faults();  // "file:line: what"
    std::set<std::string> Unused(std::string_view kind) const;  // call it after the checks: names of that kind that nothing refers to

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
    std::map<std::string, std::map<std::string, std::string>, std::less<>> known_;  // by kind; with the place of each, if known
    std::set<std::string, std::less<>> textBeginnings_;  // of two words and more
    std::set<std::string> quoted_;                        // in templates and code
    std::map<std::string, int, std::less<>> values_;      // the number of values that a text takes, if any
    std::set<std::string> missing_, faults_;
};
