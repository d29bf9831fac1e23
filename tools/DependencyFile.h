// Tells the build from which files something was made.
#pragma once
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>
#include <vector>

// Writes names as seen from the build's folder: the tree may lie below one whose name the build would misread.
inline void WriteDependencies(const std::string& path, const std::filesystem::path& target, const std::vector<std::string>& files) {
    std::ofstream stream(path);
    stream << std::filesystem::proximate(target).string() << ":";
    for (const std::string& file : files) stream << " " << std::filesystem::proximate(file).string();
    stream << "\n";
    if (!stream.flush()) throw std::runtime_error(path + ": cannot be written");
}
