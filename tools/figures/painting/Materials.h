// How the models' materials look in pictures. For the game, content/Bundles/figures has a file for each.
#pragma once
#include <string_view>

#include "tools/figures/idols/Idol.h"
#include "tools/figures/painting/Raster.h"

namespace tools::figures {

Look LookOf(std::string_view material, const Idol& idol);  // raises an error for an unknown one

}  // namespace tools::figures
