// Icons of idols in each costume that they can get. "costume_icon_ex003_001" shows idol 1 in costume ex003. "gasha_ex003_001" is a
// larger picture, made only for costumes that a gasha may give.
#pragma once
#include <string>
#include <vector>

#include "engine/data/JsonValue.h"
#include "tools/figures/idols/Idol.h"

namespace tools::figures {

// Draws only every `of`th idol, starting with index `n`, so that several processes can share the work.
void WriteWardrobe(const std::string& texts, const std::vector<Idol>& idols, const JsonValue& costumes, size_t n, size_t of, const std::string& folder);

}  // namespace tools::figures
