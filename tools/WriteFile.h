// Writes the files that tools make. Errors name the file.
#pragma once
#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Files.h"

inline std::string_view AsText(const std::vector<uint8_t>& bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

// Writes even if nothing has changed: for files whose time tells the build that a step is done.
inline void WriteOutput(const std::string& path, std::string_view content) {
    Files::CreateFolder(std::filesystem::path(path).parent_path());
    if (!Files::ReplaceQuickly(path, content)) throw std::runtime_error(path + ": cannot be written");  // no fsync: the file can be made again
}

// Writes only if the content differs, so that later build steps don't run needlessly.
inline void WriteFile(const std::string& path, std::string_view content) {
    if (Files::Read(path) != content) WriteOutput(path, content);
}

// Tells the build from which files `target` was made. Paths are relative, as the build could misread special characters in absolute ones.
inline void WriteDependencies(const std::string& path, const std::string& target, const std::vector<std::string>& files) {
    std::string text = std::filesystem::proximate(target).string() + ":";
    for (const std::string& file : files) text += " " + std::filesystem::proximate(file).string();
    WriteOutput(path, text + "\n");
}
