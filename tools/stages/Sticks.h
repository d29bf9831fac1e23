// The motions of the audience's glow sticks: one template and its clips, made of the list in content/stages/sticks.txt.
#pragma once
#include <string>

namespace stages {

void WriteSticks(const std::string& list, const std::string& folder);
void WriteCards(const std::string& folder);  // quads that show the glow of lamps, one metre to each side

}  // namespace stages
