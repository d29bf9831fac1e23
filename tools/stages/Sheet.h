// Films for a stage's screen, each a sheet of cells: eight across, four down, in order. The last cell continues with the first.
#pragma once
#include <string>

#include "tools/figures/Picture.h"

namespace stages {

Figures::Picture DrawSheet(const std::string& name);  // raises an error when there is none of that name

// All of them, as songs order them: a bundle each.
void WriteFilms(const std::string& folder);

}  // namespace stages
