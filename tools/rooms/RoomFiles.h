// All files that are made of rooms.
#pragma once
#include "tools/rooms/Camera.h"

namespace tools::rooms {

// Seamless patterns for floors, walls and cloths. They only vary a paint's colour.
void WritePatterns(const std::string& output);
Picture DrawPattern(const std::string& name, int size);

// Marks what a camera sees, as light is computed only for this.
void MarkAsSeen(BakedMesh& mesh, const View& view);

// Draws a mesh for pictures and scenes. output: where the pictures of patterns and of the home's views are; "": they are drawn small
DrawnMesh DrawWithPatterns(const BakedMesh& mesh, const Room& room, const Lighting& lighting, const std::string& output);

// The room in one light. meshes: that of the room, and those of its pieces
void WriteScene(const Room& room, const Lighting& lighting, const std::vector<DrawnMesh>& meshes, const std::string& bundles);
void WriteThings(const Light& light, const std::string& bundles);  // what it has only on certain days
void WriteWays(const Room& room, const std::string& bundles);
void WriteItems(const Room& room, const std::string& bundles);  // what idols hold: a bundle for each item, and their list

// What lies behind menus. picture: what the still's camera sees in this light
void WriteStill(const Still& still, const Lighting& lighting, const Picture& picture, const std::string& output);

// The pictures of a place that are behind the idols of stories.
void WriteBackdrops(const Room& room, const std::string& output, const std::string& folder);

}  // namespace tools::rooms
