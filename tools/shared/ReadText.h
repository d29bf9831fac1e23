// Reads texts that people write. Errors name the file, in JSON also the line.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/JsonValue.h"

namespace tools {

std::optional<std::string> ReadFile(const std::string& path);    // nothing if there is none
std::vector<std::string> ListFolder(const std::string& folder);  // paths of its files, sorted, without hidden ones
std::string ReadText(const std::string& path);
JsonValue ReadJson(const std::string& path);
// The same, but without a record that this step of the build needs the whole text. Call BuildRecord::AddUsed for each entry that it uses.
std::string ReadUnrecorded(const std::string& path);
JsonValue ReadUnrecordedJson(const std::string& path);

// Finds misspelt placeholders, which the player would see: "{p}" instead of "{$P$}", "{0 h" instead of "{0} h".
bool HasOddBraces(std::string_view text);

// The keys that one line of a table gives a value: "name_1-3" stands for name_1, name_2 and name_3.
std::vector<std::string> KeysOf(const std::string& key);

}  // namespace tools
