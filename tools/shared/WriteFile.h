// Writes the files that tools make. Errors name the file.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace tools {

inline std::string_view AsText(const std::vector<uint8_t>& bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

// Writes only if the content differs, so that later build steps don't run needlessly. Any thread may call this.
void WriteFile(const std::string& path, std::string_view content);

}  // namespace tools
