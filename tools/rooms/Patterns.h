// What floors, walls and cloths are covered with: pictures that go on without a seam. They only vary a paint's colour.
#pragma once
#include <string>
#include <vector>

#include "tools/figures/Picture.h"

namespace rooms {

std::vector<std::string> PatternNames();
Figures::Picture DrawPattern(const std::string& name);

}  // namespace rooms
