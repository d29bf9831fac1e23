// Texts for developers: what is loaded, and what bytes hold.
#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace Ovra::Live::UtilTervel {

// Writes a line for every loaded asset, object and component into a file of that name among the program's data.
bool DumpObject(std::string_view filename);
std::string DumpBuf(std::span<const uint8_t> buf);  // sixteen bytes a line, each line with its place

}  // namespace Ovra::Live::UtilTervel
