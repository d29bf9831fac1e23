// Beams of light that one sees in the air, such as those of spotlights.
#pragma once
#include "tools/rooms/Camera.h"

namespace tools::rooms {

void AddBeams(const std::vector<Beam>& beams, Photo& photo);

}  // namespace tools::rooms
