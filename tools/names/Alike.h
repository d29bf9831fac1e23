// Tells what a new thing lacks. Whoever adds an idol, a song or a costume begins with its entry in a list of server/; what all
// others of that list have in texts, tables and files, it needs, too, and so it does what the last ones of its kind have.
//
// A name that holds a thing's word or number has a form: "ld_idol_fullname_54" is "ld_idol_fullname_{0}" of idol 54. So all
// names are followed to their things, and then the things are compared by who has left which form in which place.
#pragma once
#include <map>
#include <set>
#include <string>
#include <tuple>
#include <vector>

#include "tools/names/Records.h"

class JsonValue;

class Alike {
public:
    explicit Alike(std::string content) : content_(std::move(content)) {}
    std::vector<std::string> Faults();  // "file:line: what"

private:
    // It is found in names by its words, or by its number behind what it numbers: "idol_54".
    struct Thing {
        std::vector<std::string> words;
        int64_t number;
    };
    struct Trace {
        std::string name, file;
        int line;  // 0 for the name of a file
        bool IsBefore(const Trace& other) const { return std::tie(file, line) < std::tie(other.file, other.line); }
    };

    void Add(const std::string& group, const std::string& name, Thing thing);
    void AddNumber(const std::string& group, const std::string& numbered, int64_t number);
    void LearnIdols();
    void LearnList(const std::string& name, const JsonValue& list);
    void Learn(const std::string& name, const JsonValue& value);

    // A place is a member of a table, a word that lines begin with, or all texts, whatever their file; "" are the names of files.
    void Leave(const std::string& place, const std::string& form, const std::string& thing, const Trace& trace);
    void Follow(const std::string& place, const Trace& trace);
    void FollowTable(const std::string& file);
    void FollowText(const std::string& file, const std::string& name);

    void Compare(const std::string& place, const std::string& form, const std::map<std::string, Trace>& traces);

    std::string content_;
    std::map<std::string, Thing> things_;
    std::set<std::string> numbered_;                         // what has numbers: "idol"
    std::map<std::string, std::vector<std::string>> groups_;  // of things that are alike, in their order
    std::map<std::string, std::vector<std::string>> kinds_;   // those of a list that are of one kind
    std::set<std::string> alone_;                             // of their kind: but for names, they may differ from all others
    std::map<std::string, std::set<std::string>> foreign_;   // by idol, the rarities of cards that she doesn't have
    std::map<std::string, std::set<std::string>> names_;     // by place
    std::set<std::string> pictures_;                         // of bundles
    // By place and form, the last trace of each thing; that of "" is left by what is no thing.
    std::map<std::pair<std::string, std::string>, std::map<std::string, Trace>> traces_;
    PlacedFaults faults_;
};
