// What tools make. An error names the file.
#pragma once
#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Files.h"

inline std::string_view AsText(const std::vector<uint8_t>& bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

// Always: for files by whose time the build knows that a step is done.
inline void WriteOutput(const std::string& path, std::string_view content) {
    Files::CreateFolder(std::filesystem::path(path).parent_path());
    if (!Files::ReplaceQuickly(path, content)) throw std::runtime_error(path + ": cannot be written");  // it can be made again: no need to wait for the disk
}

// Only when it differs: what is made of it stays, too.
inline void WriteFile(const std::string& path, std::string_view content) {
    if (Files::Read(path) != content) WriteOutput(path, content);
}

// Tells the build from which files something was made. Names are as seen from the build's folder: the tree may lie below one whose
// name the build would misread.
inline void WriteDependencies(const std::string& path, const std::string& target, const std::vector<std::string>& files) {
    std::string text = std::filesystem::proximate(target).string() + ":";
    for (const std::string& file : files) text += " " + std::filesystem::proximate(file).string();
    WriteOutput(path, text + "\n");
}
