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

// How many of the newest, two at most, lack what as many before them have.
template <class T, class F>
size_t NewestWithout(const std::vector<T>& alike, F&& has) {
    size_t old = alike.size();
    while (old > 0 && !has(alike[old - 1])) --old;
    const size_t first = old - std::min<size_t>(old, 3), count = alike.size() - old;  // the first ones may have been begun otherwise
    return count <= std::min<size_t>(old, 2) && std::all_of(alike.begin() + first, alike.begin() + old, has) ? count : 0;
}

void CompareRecords(const std::string& file, PlacedFaults& faults);
