// Reads the dance of a song from its text in content/figures/dances: the moves of each section.
#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "tools/figures/poses/MotionBook.h"

namespace tools::figures {

using ForRings = std::array<const Motion*, 3>;  // for the first dancer, the inner and the outer pair

struct Danced {
    ForRings moves{}, steps{};      // steps lie below moves that leave the feet alone; null: the song's next one
    bool isMirrored = false, isMirroredLeft = false;
    float across = 0, outward = 0;  // beats by which each next dancer begins later
};

struct SongDance {
    std::map<std::string, std::vector<Danced>> sections;
    std::vector<const Motion*> steps;
    const Motion* appeal = nullptr;
    std::string score;
    float groove = 2, pace = 1, flow = 1.4f;
};

SongDance ReadDance(const MotionBook& moves, const std::string& file);

}  // namespace tools::figures
