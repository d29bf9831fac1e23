// What stands beside an opened card: the idol's name, and how she signs it (content/figures/letters.txt).
#pragma once
#include <string>
#include <vector>

#include "tools/figures/Idol.h"

namespace Figures {

void WritePlates(const std::string& texts, const std::vector<Idol>& idols, const std::string& folder);

}  // namespace Figures
