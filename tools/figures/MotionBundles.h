// Packs the motions as the program needs them: clips in bundles, and the controllers that play them.
#pragma once
#include "tools/figures/Idol.h"
#include "tools/figures/Motion.h"

namespace Figures {

// Reads a file, or all files of a folder: poses first, then the others by name. Each manner (cute, cool, passion) has its own way
// to stand.
void ReadMotions(MotionBook& book, const std::string& place, const std::string& manner = "");

void WriteStoryMotions(const MotionBook& book, const std::string& manner, const std::string& folder);
void WritePrivateMotions(const std::string& texts, const std::vector<Idol>& idols, const std::string& folder);
void WriteHomeMotions(const MotionBook& book, const std::string& folder);   // walks, acts, and the lists of what lies where
void WriteOtherMotions(const MotionBook& book, const std::string& folder);  // the greeting's and other screens'
void WriteControllers(const MotionBook& book, const std::string& folder);

}  // namespace Figures
