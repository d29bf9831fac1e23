// Icons of all idols in all costumes: "costume_icon_ex003_001" is the first idol's Parade, in the sizes that lists and popups ask
// for, and "gasha_ex003_001" for costumes that a gasha may give.
#pragma once
#include <string>
#include <vector>

#include "engine/data/JsonValue.h"
#include "tools/figures/Idol.h"

namespace Figures {

// Only every OFth idol, starting with the Nth: several processes share the work.
void WriteWardrobe(const std::string& texts, const std::vector<Idol>& idols, const JsonValue& costumes, size_t n, size_t of, const std::string& folder);

}  // namespace Figures
