// Beams of light that one sees in the air, such as those of spotlights.
#pragma once
#include "tools/rooms/Camera.h"

namespace tools::rooms {

void AddBeams(const std::vector<Beam>& beams, const View& view, Picture& picture);  // to the picture of this view

}  // namespace tools::rooms
