// Texts for developers: lists of loaded objects, and dumps of bytes.
#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace Ovra::Live::UtilTervel {

// Writes a line for every loaded asset, object and component into a file of that name in the program's data folder.
bool DumpObject(std::string_view filename);
std::string DumpBuf(std::span<const uint8_t> buf);  // sixteen bytes a line, each line with its offset

}  // namespace Ovra::Live::UtilTervel
