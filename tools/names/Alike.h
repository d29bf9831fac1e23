// Tells what a new thing lacks. Whoever adds an idol, a song or a costume begins with its entry in a list of server/; what all
// others of that list have in texts, tables and files, it needs, too.
#pragma once
#include <map>
#include <set>
#include <string>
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
        std::string name, file;  // where it was left last
        int line;                // 0 for the name of a file
        int count = 0;
    };
    void Add(const std::string& group, const std::string& name, Thing thing);
    void AddNumber(const std::string& group, const std::string& kind, int64_t number);
    void LearnIdols();
    void LearnList(const std::string& name, const JsonValue& list);
    void Learn(const std::string& name, const JsonValue& value);
    void Follow(const std::string& place, const Trace& trace);
    void FollowText(const std::string& file, const std::string& name);
    void Compare(const std::string& place, const std::string& pattern, const std::map<std::string, Trace>& traces);

    std::string content_;
    std::map<std::string, Thing> things_;
    std::set<std::string> kinds_;                          // that have numbers
    std::map<std::string, std::set<std::string>> groups_;  // of things that are alike
    std::map<std::pair<std::string, std::string>, std::map<std::string, Trace>> traces_;  // who has left one there; by the rest of the name
    std::map<std::string, std::set<std::string>> names_;                                   // all of each place
    PlacedFaults faults_;
};
