// What idols say at home, as content/rooms/lines.txt tells it.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "tools/acts/Act.h"

namespace tools::acts {

// Converts each "line SHEET/LABEL" and the words below it (for one idol, a category or all idols) to texts. Returns the names of all lines.
// Every idol who can say a line needs words for it, except the staff. Of lines that are said in turn, only the first is needed.
std::set<std::string> WriteSpokenLines(const std::string& file, const Acts& acts, const std::vector<Idol>& idols, const std::string& output);

}  // namespace tools::acts
