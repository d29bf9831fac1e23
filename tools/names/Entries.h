// Splits a text that people write into its named values.
#pragma once
#include <string>
#include <vector>

// Where a value is: a JSON member with its parents, a key, or the words before it on its line.
struct NamedEntry {
    std::string member, value;
    int line;
    std::string below;  // the line above, to which this indented line belongs
};

std::vector<NamedEntry> ReadEntries(const std::string& file);
