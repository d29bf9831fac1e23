// How dancers go to their next places while they dance: the concert moves them, and their feet step there.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "tools/figures/poses/Poser.h"

namespace tools::figures {

constexpr int Dancers = 5;

// While the concert moves a dancer to her next place. Times are in seconds, `far` is in centimetres.
struct Going {
    float begin, end;
    Vector2 far;
};
std::array<std::vector<Going>, Dancers> ReadWays(const std::string& direction, float tempo);  // direction: the file of the concert's events
// The concert moves her evenly. She goes mostly while her feet move anyway, and a foot on the floor stays in its place.
void GoAlong(std::vector<PoseValues>& frames, const Going& way);

}  // namespace tools::figures
