// Crowns for the rarest gowns: metal and stones on a thin hoop, with a shape for each gown.
#pragma once
#include <string_view>

#include "tools/figures/Ornaments.h"

namespace Figures {

// surface: the place of the hair in a direction from the head's middle, lifted by some metres; material: that of all parts, which shines
Solid Crown(std::string_view gown, const Color& stones, const std::function<Vector3(Vector3 way, float lift)>& surface, int material);

}  // namespace Figures
