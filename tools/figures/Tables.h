// Small data that the character runtime reads: who the idols are by the numbers, and the shadows below them.
#pragma once
#include "tools/figures/Idol.h"

namespace Figures {

void WriteTables(const std::vector<Idol>& idols, const std::string& costumes, const std::string& folder);
void WriteShadows(const std::string& folder);
void WriteShared(const std::string& folder);  // pictures that many models use

}  // namespace Figures
