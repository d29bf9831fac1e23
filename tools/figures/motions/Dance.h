// Makes the dances. content/figures/dances lists the moves for each section of a song.
#pragma once
#include "tools/figures/poses/MotionBook.h"

namespace tools::figures {

// Seconds from the beginning of a song's special appeal to its pose, and to its end.
struct AppealTimes {
    float pose = 6, end = 8;
};

// Writes a bundle for each of the five dancers. The first dancer's bundle also has the special appeal.
void WriteDance(const MotionBook& moves, const std::string& text, const AppealTimes& appeal, const std::string& folder);

}  // namespace tools::figures
