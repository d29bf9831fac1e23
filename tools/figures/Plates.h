// Name plates and signatures of idols, shown next to an opened card (content/figures/letters.txt).
#pragma once
#include <string>
#include <vector>

#include "tools/figures/Idol.h"

namespace Figures {

void WritePlates(const std::string& texts, const std::vector<Idol>& idols, const std::string& folder);

}  // namespace Figures
