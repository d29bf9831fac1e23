// Tells which entry of a table was left half written: what all others of its kind have, it has, too.
#pragma once
#include <algorithm>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

class JsonValue;

using PlacedFaults = std::map<std::pair<std::string, int>, std::set<std::string>>;  // by file and line; 0 is the whole file

// Of which kind an entry is, in its own words: an event is a "Tour", a chapter a "Blog"; "" if it doesn't tell.
std::string KindOf(const JsonValue& record);

// What the last ones before it have, the newest of a kind has, too.
template <class T, class F>
bool AllBeforeNewest(const std::vector<T>& alike, F&& has) {
    const size_t before = alike.size() - 1, first = before - std::min<size_t>(before, 3);  // the first ones may have been begun otherwise
    return before > 0 && std::all_of(alike.begin() + first, alike.begin() + before, has);
}

void CompareRecords(const std::string& file, PlacedFaults& faults);
