// How a stage's surfaces look, and which of its lights change during a song.
#pragma once
#include <array>
#include <map>
#include <string>

#include "engine/core/Vector.h"
#include "tools/shared/Lines.h"

namespace tools::stages {

// Light sources that change during a song. Each vertex stores the share of each source that reaches it.
enum Source { Screen, Back, Sides, Floor, Sources };
using Shares = std::array<float, Sources>;

struct Paint {
    Color color{0.5f, 0.5f, 0.5f};
    float glow = 0;    // how much it always shines
    Shares follows{};  // for each source: how much it shines while that source is on
    float soaks = 0;   // how much light it takes from all around, as thin cloth and paper do
    bool isLeaf = false;  // thin: seen from both sides
    std::string plays;  // it is made of small lamps that show this picture
    int times = 1;      // how many copies of the picture are side by side
    bool IsLit() const { return glow == 0 && follows == Shares{}; }
};

// Reads a source and its share, such as "back 0.5". Returns false if no source has this name.
inline bool ReadShare(const TextLine& line, const std::string& source, const std::string& share, Shares& shares) {
    static const std::map<std::string, Source> Names{{"screen", Screen}, {"back", Back}, {"sides", Sides}, {"floor", Floor}};
    const auto found = Names.find(source);
    if (found != Names.end()) shares[found->second] = float(ParseNumber(line, share));
    return found != Names.end();
}

}  // namespace tools::stages
