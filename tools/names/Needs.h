// Reports what a new idol, song or the like still lacks: content/server/needs.txt lists what each kind needs.
#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

class JsonValue;

class Needs {
public:
    explicit Needs(std::string content) : content_(std::move(content)) {}
    std::set<std::string> Faults();  // each is "file:line: what" or "file: what"

private:
    struct Thing {
        std::string place;  // "file:line" of its entry
        std::map<std::string, std::string> values;
    };
    using Things = std::vector<Thing>;
    using Lines = std::map<std::string, std::string>;  // where each line is, by its first words or, in JSON, by member and value

    void Learn(const std::string& file, const std::string& list, const JsonValue& value);
    void LearnIdols();
    const Lines& LinesOf(const std::string& path);  // path: a file, or a folder whose subfolders contain the files
    std::string PlaceOf(const std::string& path, const std::string& words);

    void CheckTable();
    Things Choose(const std::vector<std::string>& words, const std::string& place);
    void CheckMember(const Things& things, const std::string& member);
    void CheckNeed(const Things& things, const std::string& need);
    void CheckRows(const std::string& file, const JsonValue& value);
    void Add(const std::string& place, const std::string& what, const std::string& like = "");

    std::string content_;
    std::map<std::string, Things> things_;  // by list
    std::map<std::string, Lines> lines_;    // by path
    std::set<std::string> faults_;
};
