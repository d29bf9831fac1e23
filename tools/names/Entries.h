// What stands in a text that people write, piece by piece.
#pragma once
#include <string>
#include <vector>

// A place where something is named: a member of JSON with those around it, a key, or a line's words before it.
struct NamedEntry {
    std::string member, value;
    int line;
    std::string below;  // the line that it is set in under
};

std::vector<NamedEntry> ReadEntries(const std::string& file);
