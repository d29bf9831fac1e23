// Converts short texts about what idols do at home to the act scripts and tables that the program reads. content/rooms/acts.txt and
// content/rooms/README.md tell how to write them.
#pragma once
#include <string>

namespace tools::rooms {

// folder: content/rooms. idols: content/figures/idols.json. Writes below OUTPUT/Bundles and OUTPUT/texts.
void WriteActs(const std::string& folder, const std::string& idols, const std::string& output);

}  // namespace tools::rooms
