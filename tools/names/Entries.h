// Reads the named values of a content file, JSON or plain text.
#pragma once
#include <string>
#include <vector>

#include "engine/data/JsonValue.h"

namespace tools::names {

// One value. `member` tells where it is, in the forms that tools/names/Rules.h describes; for JSON, it includes all parent members.
struct NamedEntry {
    std::string member, value;
    std::string place;  // "file:line"
    std::string below;  // if the line is indented: the unindented line to which it belongs
};

std::string PlaceOf(const std::string& file, const JsonValue& value);  // "file:line"
std::vector<NamedEntry> ReadNamedEntries(const std::string& file);

}  // namespace tools::names
