#include "tools/names/Records.h"

#include <functional>
#include <vector>

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "tools/ReadText.h"

// What it doesn't tell would be 0, or empty.
static void CompareMembers(const std::string& file, const std::vector<JsonValue>& records, PlacedFaults& faults) {
    std::map<std::string, std::vector<int>> lines;  // where each is told
    for (const JsonValue& record : records)
        for (const JsonValue& member : record) lines[std::string(member.Key())].push_back(record.Line());
    for (const auto& [member, told] : lines) {
        if (told.size() < 3 || told.size() + 1 != records.size()) continue;
        for (const JsonValue& record : records)
            if (!record[member].Exists() && !record["mst_card_id"].Exists())  // a card is no item
                faults[{file, record.Line()}].insert(Format("write {0}, as in line {1}", Strings::Quoted(member), told.back()));
    }
}

// Where many name two things, as a mail itself and its writer, or a reward one, none names fewer.
static void CompareNames(const std::string& file, const std::vector<JsonValue>& records, PlacedFaults& faults) {
    std::map<int, std::vector<int>> lines;  // by how many are named there
    for (const JsonValue& record : records) {
        int count = 0;
        for (const JsonValue& member : record) count += member.Key().starts_with("mst_");
        lines[count].push_back(record.Line());
    }
    const std::pair<std::string, int> place{file, lines.begin()->second[0]};
    if (records.size() < 10 || lines.size() < 2 || lines.begin()->second.size() > 1 || faults.contains(place)) return;
    faults[place].insert(Format("write what this is about, as in line {0}", std::next(lines.begin())->second.back()));
}

void CompareRecords(const std::string& file, PlacedFaults& faults) {
    std::map<std::string, std::vector<JsonValue>> kinds, named;  // by what they stand in; by what they begin with, too
    const std::function<void(const JsonValue&, const std::string&)> walk = [&](const JsonValue& value, const std::string& path) {
        if (value.IsObject() && value.Size()) {
            kinds[path].push_back(value);
            const std::string_view first = (*value.begin()).Key();
            if (first.starts_with("mst_")) named[path + " " + std::string(first)].push_back(value);
        }
        for (const JsonValue& inner : value)
            if (inner.IsObject() || inner.IsList()) walk(inner, value.IsObject() ? path + "." + std::string(inner.Key()) : path);
        const JsonValue means = value.IsObject() ? value["means"] : JsonValue();
        if (!means.IsList()) return;
        for (const JsonValue& rows : value)  // each has as many values as "means" names
            for (const JsonValue& row : rows)
                for (const JsonValue& cells : row)
                    if (row.IsObject() && cells.IsList() && cells.Size() != means.Size()) faults[{file, row.Line()}].insert(Format("the row needs {0} values", means.Size()));
    };
    walk(ReadJson(file), "");
    for (const auto& [path, records] : kinds) {
        CompareMembers(file, records, faults);
        CompareNames(file, records, faults);
    }
    for (const auto& [path, records] : named) CompareMembers(file, records, faults);
}
