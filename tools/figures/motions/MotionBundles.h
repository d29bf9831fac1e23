// Writes the clips that the program plays, in bundles, and the controllers that play them.
#pragma once
#include "tools/figures/poses/MotionBook.h"

namespace tools::figures {

// StoryMotions.cpp
std::string StanceOf(const std::string& texts, const std::string& idol);  // how she stands in stories: the name of her pose set, such as "Cute2"
void WriteStoryMotions(const std::string& texts, const std::string& kind, const std::string& folder);  // kind: cute, cool or passion
void WritePrivateMotions(const std::string& texts, const std::string& folder);                         // each idol's own pose

// HomeMotions.cpp: walks, acts, and the lists of each bundle's clips; also motions for views of costumes and for developers' trials
void WriteHomeMotions(const std::string& texts, const std::string& folder);

// Controllers.cpp
void WriteControllers(const MotionBook& book, const std::string& folder);

// Dance.cpp: a bundle for each of a song's five dancers. The first dancer's also has the special appeal.
void WriteDance(const std::string& texts, const std::string& song, const std::string& folder);

}  // namespace tools::figures
