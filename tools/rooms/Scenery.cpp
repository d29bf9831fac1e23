#include "tools/rooms/Scenery.h"

#include <algorithm>

#include "tools/rooms/RoomFiles.h"

namespace tools::rooms {

static const Lighting& LightingOf(const Room& room, const std::string& path, const std::string& name) {
    const auto lighting = std::ranges::find(room.lightings, name, &Lighting::name);
    if (lighting == room.lightings.end()) throw std::runtime_error(path + ": it needs a light \"" + name + "\"");
    return *lighting;
}

Scenery::Scenery(const std::string& path, const std::string& lighting, const Fineness& fineness)
    : room_(ReadRoom(path, true)), lighting_(LightingOf(room_, path, lighting)), light_(room_, fineness) {
    meshes_.push_back(MakeMesh(room_.name, room_.WithPieces(room_.form), Maths::Translation({}), light_));
}

Photo Scenery::Take(const Camera& camera, int width, int height) {
    const View view = Look(camera, width, height, 1, meshes_);
    MarkAsSeen(meshes_[0], {view});
    BakeLight(meshes_[0], light_);
    Photo photo{rooms::Take(view, {DrawWithPatterns(meshes_[0], room_, lighting_, "")}), {}};
    for (const View::Hit& hit : view.hits) photo.distances.push_back(hit.distance);
    return photo;
}

}  // namespace tools::rooms
