// Crowns for the rarest gowns: metal and stones on a thin hoop, with a shape for each gown.
#pragma once
#include <string_view>

#include "tools/figures/hair/Headwear.h"

namespace tools::figures {

Solid Crown(std::string_view gown, const Color& stones, const HairSurface& surface, int material);  // material: that of all parts, which shines

}  // namespace tools::figures
