// Writes the bundles of a room: its scene for each time of day, the things that it has only on certain days, its places and ways.
#pragma once
#include <string>
#include <vector>

#include "tools/rooms/Room.h"

namespace tools::rooms {

// The room in one light. meshes: first that of the room, then those of its pieces.
void WriteScene(const Room& room, const Lighting& lighting, const std::vector<DrawnMesh>& meshes, const std::string& folder);
void WriteThings(const Room& room, const Light& light, const std::string& folder);
void WriteWays(const Room& room, const std::string& folder);

// What idols hold: a bundle for each item, and their list.
void WriteItems(const Room& room, const std::string& folder);

}  // namespace tools::rooms
