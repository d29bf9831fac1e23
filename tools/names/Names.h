// Refuses names that nothing bears. Code, templates, tables and the server's data name texts, bundles, cues, items, cards and
// the like; the table in Rules.cpp tells where, and what must be there for each.
#pragma once
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "tools/names/Rules.h"

class Names {
public:
    // The code lies beside the first root; others, of the same form, hold what tools have made of it.
    explicit Names(std::vector<std::string> roots) : roots_(std::move(roots)) {}

    void Know(std::string_view kind, std::string name) { known_[std::string(kind)].insert(std::move(name)); }
    std::set<std::string> Faults();  // "file:line: what"
    std::set<std::string> Unmet(std::string_view kind) const;  // after that: keys of texts, or of values, that nobody asks for

private:
    // A place where something is named: a member of JSON with those around it, a key, or a line's words before it.
    struct Entry {
        std::string member, value;
        int line;
    };
    const std::vector<Entry>& EntriesOf(const std::string& file);
    std::vector<std::string> FilesOf(std::string_view pattern) const;
    void Learn();
    void Check(const std::string& file, const Entry& entry, std::string_view wanted);
    void CheckTexts(const std::string& file);  // in templates and code
    void CheckSigns(const std::string& file, const Entry& entry);
    void CheckPosters();
    void CheckAlike();
    void CheckBundles();
    void CheckLists(const std::string& file);

    std::vector<std::string> roots_;
    std::map<std::string, std::vector<Entry>> entries_;  // by file
    std::map<std::string, std::set<std::string>, std::less<>> known_;
    std::set<std::string, std::less<>> textBeginnings_;  // of two words and more
    std::set<std::string> quoted_;                        // in templates and code
    std::map<std::string, int, std::less<>> values_;      // how many a text takes, if any
    std::set<std::string> faults_;
};
