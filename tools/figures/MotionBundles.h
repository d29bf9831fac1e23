// The motions as the program asks for them: which clip lies in which bundle, and the controllers that play them.
#pragma once
#include "tools/figures/Motion.h"

namespace Figures {

void ReadMotions(MotionBook& book, const std::string& place);  // a file, or all of a folder: poses first, the rest by name

void WriteStoryMotions(const MotionBook& book, const std::string& manner, const std::string& folder);
void WritePrivateMotions(const MotionBook& book, const std::string& idols, const std::string& folder);
void WriteHomeMotions(const MotionBook& book, const std::string& folder);   // walks, acts, and the lists of what lies where
void WriteOtherMotions(const MotionBook& book, const std::string& folder);  // the greeting's and other screens'
void WriteControllers(const std::string& folder);

}  // namespace Figures
