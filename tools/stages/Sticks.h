// Writes the motions of the audience's glow sticks, and quads for the glow of lamps.
#pragma once
#include <string>

namespace tools::stages {

void WriteSticks(const std::string& list, const std::string& folder);  // writes the clips that `list` describes, and templates that play them
void WriteCards(const std::string& folder);  // writes the quads, which are two metres wide

}  // namespace tools::stages
