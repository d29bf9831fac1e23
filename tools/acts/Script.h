// Makes the script from which the home plays acts: what an idol does, wears on her face, holds and says, and how she reacts to a touch.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "tools/acts/Act.h"

namespace tools::acts {

// lines: the names of what idols can say. music: the room's own section of the home's theme; "" where the music doesn't change.
std::string Script(const Acts& acts, const std::vector<Idol>& idols, const std::set<std::string>& lines, const std::string& music);

}  // namespace tools::acts
