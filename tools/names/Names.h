// Finds names of things that don't exist: texts, bundles, cues, items, cards and the like. Rules.cpp lists most places where content
// names them; CheckTexts looks for the keys of texts in templates and code.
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
    // The first root is content/, beside which the code lies; the other roots hold generated content of the same form.
    explicit Names(std::vector<std::string> roots) : roots_(std::move(roots)) {}

    void Know(std::string_view kind, std::string name, std::string place = "") { known_[std::string(kind)].emplace(std::move(name), std::move(place)); }
    std::set<std::string> Faults();  // each is "file:line: what" or "file: what"
    std::set<std::string> Unused(std::string_view kind) const;  // names of that kind to which no template or code refers; call it after Faults

private:
    const std::vector<NamedEntry>& EntriesOf(const std::string& file);
    std::vector<std::string> FilesOf(std::string_view pattern) const;
    void Learn();
    std::string PlaceOf(const std::string& kind, const std::string& name, const std::string& place) const;
    std::string ModelOf(const std::string& kind, std::string_view form, const std::string& name) const;
    void Check(const std::string& file, const NamedEntry& entry, std::string_view wanted);
    void CheckTexts(const std::string& file);  // the file is a template or code
    void CheckSigns(const std::string& file, const NamedEntry& entry);
    void CheckPosters();

    std::vector<std::string> roots_;
    std::map<std::string, std::vector<NamedEntry>> entries_;  // by file
    std::map<std::string, std::map<std::string, std::string>, std::less<>> known_;  // by kind and name: where it is defined, if known
    std::set<std::string, std::less<>> textBeginnings_;  // the first two or more words of each text's key, such as "home_room" of "home_room_name"
    std::set<std::string> quoted_;                        // strings in quotation marks, from templates and code
    std::map<std::string, int, std::less<>> values_;      // the number of values that a text takes, if any
    std::set<std::string> missing_, faults_;
};
