// What idols do at home: from short texts to the act scripts and tables that the program reads. content/rooms/acts.txt and README.md
// there tell how they are written.
#pragma once
#include <string>

namespace rooms {

// Reads acts.txt, lines.txt and the .acts files of a folder; writes below OUTPUT/Bundles and OUTPUT/texts.
void WriteActs(const std::string& folder, const std::string& idols, const std::string& output);

}  // namespace rooms
