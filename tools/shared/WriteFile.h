// Writes the files that tools make. Errors name the file. When the build runs a tool, the tool lists them in the file $MADE: see step() in
// CMakeLists.txt.
#pragma once
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Files.h"

namespace tools {

inline std::string_view AsText(const std::vector<uint8_t>& bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

inline std::FILE* const MadeFiles = std::getenv("MADE") ? std::fopen(std::getenv("MADE"), "w") : nullptr;

// Writes only if the content differs, so that later build steps don't run needlessly. Any thread may call this.
inline void WriteFile(const std::string& path, std::string_view content) {
    const std::filesystem::path file = std::filesystem::path(path).lexically_normal();
    bool isFine = !MadeFiles || (std::fprintf(MadeFiles, "%s\n", file.c_str()) > 0 && std::fflush(MadeFiles) == 0);
    if (std::filesystem::is_other(file)) {  // such as /dev/null, which mustn't be replaced
        isFine &= bool(std::ofstream(file) << content);
    } else if (Files::Read(path) != content) {
        Files::CreateFolder(file.parent_path());
        isFine &= Files::ReplaceQuickly(path, content);  // no fsync: the file can be made again
    }
    if (!isFine) throw std::runtime_error(path + ": cannot be written");
}

}  // namespace tools
