// What lies on the hair or before the eyes: clips, flowers, bands, hats and glasses.
#pragma once
#include <functional>
#include <string>

#include "tools/figures/body/Face.h"
#include "tools/figures/form/Ornaments.h"

namespace tools::figures {

// The place of the hair in a direction from the head's middle, lifted by some metres.
using HairSurface = std::function<Vector3(Vector3 way, float lift)>;

// side: 1 puts it on her right, -1 on her left; material: that of all parts
Solid Headwear(const std::string& kind, const Color& color, float side, const HairSurface& out, const HeadShape& shape, int material);
Hanging OnHair(const HairSurface& out, float length);  // ends of a bow that lie on the hair

}  // namespace tools::figures
