// Packs the motions as the program needs them: clips in bundles, and the controllers that play them.
#pragma once
#include "tools/figures/idols/Idol.h"
#include "tools/figures/poses/Motion.h"

namespace tools::figures {

// Reads a file, or all files of a folder: first poses.txt, then the others. If `stance` is given, "stand" means the pose
// "stand_STANCE" in the files after poses.txt.
void ReadMotions(MotionBook& book, const std::string& place, const std::string& stance = "");
std::string StanceOf(const std::string& texts, const std::string& idol);  // how she stands in stories: the name of her pose set, such as "Cute2"

void WriteStoryMotions(const std::string& texts, const std::string& manner, const std::string& folder);
void WritePrivateMotions(const std::string& texts, const std::vector<Idol>& idols, const std::string& folder);
void WriteHomeMotions(const MotionBook& book, const std::string& folder);   // walks, acts, and the lists of each bundle's clips
void WriteOtherMotions(const MotionBook& book, const std::string& folder);  // for views of costumes, and for developers' trials
void WriteControllers(const MotionBook& book, const std::string& folder);

}  // namespace tools::figures
