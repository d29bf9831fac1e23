#include "tools/names/Records.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <vector>

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "tools/ReadText.h"

static bool TellsKind(std::string_view member) {
    constexpr std::string_view all[] = {"event_type", "song_type", "item_type", "job_type", "blog_type", "chapter", "display_category"};
    return std::ranges::find(all, member) != std::end(all);
}

std::string KindOf(const JsonValue& record) {
    std::string kind;
    for (const JsonValue& member : record)
        if (member.IsObject()) kind += KindOf(member);
        else if (TellsKind(member.Key())) kind += " " + std::string(member.Text());
    return kind;
}

// Each tells what all others do, and the newest of a kind what those before it do. What it doesn't tell would be 0, or empty.
static void CompareMembers(const std::string& file, const std::vector<JsonValue>& records, PlacedFaults& faults) {
    std::map<std::string, std::vector<JsonValue>> tellers, kinds;
    for (const JsonValue& record : records) {
        for (const JsonValue& member : record) tellers[std::string(member.Key())].push_back(record);
        kinds[KindOf(record)].push_back(record);
    }
    // Who tells what no other does, as a reward that is a song, tells it in place of something.
    const auto isOther = [&](const JsonValue& record) {
        for (const JsonValue& member : record)
            if (tellers[std::string(member.Key())].size() == 1) return true;
        return false;
    };
    std::map<int, std::map<std::string, int>> missing;  // by line; and where it is told
    for (const auto& [member, telling] : tellers) {
        if (member.starts_with("title_")) continue;  // some events change the game's title
        const auto tells = [&](const JsonValue& record) { return record[member].Exists(); };
        const auto kindsTelling = std::ranges::count_if(kinds, [&](const auto& kind) { return std::ranges::any_of(kind.second, tells); });
        const bool isEnough = telling.size() > 3 || kindsTelling == 3 || (kinds.size() == 1 && telling.size() > 1);  // a few of one kind don't speak for another
        const bool isOfAll = isEnough && telling.size() + 1 == records.size();
        for (const auto& [kind, alike] : kinds) {
            const size_t newOnes = kind.empty() ? 0 : NewestWithout(alike, tells);
            const bool isOfKind = alike.size() >= 10 && size_t(std::ranges::count_if(alike, tells)) + 1 == alike.size();
            for (const JsonValue& record : alike) {
                const bool isNeeded = ((isOfAll || isOfKind) && !isOther(record)) || &record >= &alike.back() + 1 - newOnes;
                if (!isNeeded || tells(record)) continue;
                const auto like = std::find_if(std::make_reverse_iterator(alike.begin() + (&record - alike.data())), alike.rend(), tells);  // of its own list, if it can be
                missing[record.Line()][member] = like == alike.rend() ? telling.back().Line() : like->Line();
            }
        }
    }
    for (const auto& [line, members] : missing) {
        const bool hasNoKind = std::ranges::any_of(members, [](const auto& member) { return TellsKind(member.first); });  // without it, nobody knows what it is like
        for (const auto& [member, like] : members)
            if (!hasNoKind || TellsKind(member)) faults[{file, line}].insert(Format("write {0}, as in line {1}", Strings::Quoted(member), like));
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
        if (value.IsObject()) {
            kinds[path].push_back(value);
            const std::string_view first = value.Size() ? (*value.begin()).Key() : "";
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
