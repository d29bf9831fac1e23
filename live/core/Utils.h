// Helpers for files in the program's data folder, and small conversions.
#pragma once
#include <string>
#include <string_view>

#include "engine/data/Files.h"

namespace Ovra::Live::Utils {

inline std::string getSaveFilePath(std::string_view subpath) { return Files::PersistentFolder() + "/" + std::string(subpath); }
inline bool saveBinary(std::string_view bin, const std::string& path) { return Files::Replace(path, bin); }  // false when it can't be written
inline std::string GetPlatform() { return "android"; }
constexpr int BoolToInt(bool b) { return b; }

}  // namespace Ovra::Live::Utils
