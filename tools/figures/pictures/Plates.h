// Name plates and signatures of idols, which gashas show with opened cards. content/figures/letters.txt has the signatures' letters.
#pragma once
#include <string>
#include <vector>

#include "tools/figures/idols/Idol.h"

namespace tools::figures {

void WritePlates(const std::string& texts, const std::vector<Idol>& idols, const std::string& folder);

}  // namespace tools::figures
