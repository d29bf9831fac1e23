// Which files of content/ are packed.
#pragma once
#include <filesystem>

namespace tools {

// Hidden files belong to editors, READMEs to people.
inline bool IsPacked(const std::filesystem::directory_entry& entry) {
    const std::string name = entry.path().filename();
    return entry.is_regular_file() && !name.starts_with('.') && !name.starts_with("README");
}

}  // namespace tools
