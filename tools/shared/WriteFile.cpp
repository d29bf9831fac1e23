#include "tools/shared/WriteFile.h"

#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "engine/data/Files.h"
#include "tools/shared/BuildRecord.h"

namespace tools {

static bool Write(const std::string& path, std::string_view content) {
    if (std::filesystem::is_other(path)) return bool(std::ofstream(path) << content);  // such as /dev/null, which mustn't be replaced
    if (Files::Read(path) == content) return true;
    Files::CreateFolder(std::filesystem::path(path).parent_path());
    return Files::ReplaceQuickly(path, content);  // no fsync: the file can be made again
}

void WriteFile(const std::string& path, std::string_view content) {
    BuildRecord::AddWritten(path);
    if (!Write(path, content)) throw std::runtime_error(path + ": cannot be written");
}

}  // namespace tools
