// Seamless patterns for floors, walls and cloths. They only vary a paint's colour.
#pragma once
#include <string>
#include <vector>

#include "tools/shared/Picture.h"

namespace tools::rooms {

std::vector<std::string> PatternNames();
Picture DrawPattern(const std::string& name);

}  // namespace tools::rooms
