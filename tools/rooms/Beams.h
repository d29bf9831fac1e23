// Beams of light that one sees in the air, such as those of spotlights.
#pragma once
#include "tools/rooms/Room.h"
#include "tools/shared/Picture.h"

namespace tools::rooms {

// positions: of what each of the picture's pixels shows, as seen from `eye`
void AddBeams(const std::vector<Beam>& beams, Vector3 eye, const std::vector<Vector3>& positions, Picture& picture);

}  // namespace tools::rooms
