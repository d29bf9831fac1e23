// Pictures of rooms: behind the menus, and behind the idols of stories.
#pragma once
#include <string>
#include <vector>

#include "tools/rooms/Room.h"

namespace tools::rooms {

// What the cameras of the stills see.
std::vector<View> LookFromStills(const Room& room, const std::vector<BakedMesh>& meshes);

// Writes the stills in one light to OUTPUT/UI/Places.
void TakeStills(const Room& room, const Lighting& lighting, const std::vector<View>& views, const std::vector<DrawnMesh>& meshes, const std::string& output);

// Writes the pictures for stories to `folder`. output: where the pictures of patterns and of the home's views are.
void TakeBackdrops(const Room& room, const std::string& output, const std::string& folder);

}  // namespace tools::rooms
