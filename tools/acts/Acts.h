// Makes the files from which idols live in the home: act scripts, tables of who does what where, and what they say.
// content/rooms/README.md tells how to write the texts.
#pragma once
#include <string>

namespace tools::acts {

// folder: content/rooms. idols: content/figures/idols.json. Writes below OUTPUT/Bundles and OUTPUT/texts.
void WriteActs(const std::string& folder, const std::string& idols, const std::string& output);

}  // namespace tools::acts
