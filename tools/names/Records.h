// Tells which entry of a table was left half written: what all others of its kind have, it has, too.
#pragma once
#include <map>
#include <set>
#include <string>
#include <utility>

using PlacedFaults = std::map<std::pair<std::string, int>, std::set<std::string>>;  // by file and line; 0 is the whole file

void CompareRecords(const std::string& file, PlacedFaults& faults);
