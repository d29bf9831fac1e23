/*
 * Takes pictures of one room under one of its lightings. The constructor reads the room, picks the
 * lighting and prepares the light, in that order, since lighting_ refers into room and light_ is
 * made from it. Each Take then makes a mesh of its own and bakes light into it for its camera,
 * while LightOn answers for a single point without a mesh.
 */
#include "tools/rooms/Scenery.h"

#include <algorithm>

#include "tools/rooms/Beams.h"
#include "tools/rooms/RoomFiles.h"

namespace tools::rooms {

static Room ReadWhole(const std::string& path) {
    Room room = ReadRoom(path, true);
    // The pieces become part of the form, so their list is emptied lest they count twice.
    room.form = room.WithPieces(std::move(room.form));
    room.pieces.clear();
    return room;
}

static const Lighting& LightingOf(const Room& room, const std::string& path, const std::string& name) {
    const auto lighting = std::ranges::find(room.lightings, name, &Lighting::name);
    if (lighting == room.lightings.end()) throw std::runtime_error(path + ": it needs a light \"" + name + "\"");
    if (lighting->view.starts_with("View_")) lighting->line.Fail("this place needs a view of content/places/far, such as bay_day");
    return *lighting;
}

Scenery::Scenery(const std::string& path, const std::string& lighting, const Fineness& fineness)
    : room(ReadWhole(path)), lighting_(LightingOf(room, path, lighting)), light_(room, fineness) {}

Vector3 Scenery::LightOn(Vector3 at, Vector3 normal) const {
    Lit lit{};
    light_.AddDirect(at, normal, lit, {light_.fineness.texelSteps});
    light_.AddReflected(at, normal, lit, light_.fineness.texelRays);
    Vector3 sum;
    for (size_t source = 0; source < Sources; ++source) sum += lit[source] * lighting_.strengths[source];
    return sum;
}

Photo Scenery::Take(const Camera& camera, int width, int height, const Depth& depth, const std::vector<bool>& hidden) {
    const Form framed{Framed(room.form.faces, camera, float(width) / float(height), depth), room.form.planes, {}};
    std::vector<BakedMesh> meshes{MakeMesh(room.name, framed, Maths::Translation({}), light_)};
    const View view(meshes, camera, width, height, depth, hidden);
    if (view.facets.empty()) return {{}, {}, view.lines};
    // The marks come before the baking, so that light is baked only where the view shows it.
    MarkAsSeen(meshes[0], view);
    BakeLight(meshes[0], light_);
    // Inside this method a bare Take would mean the member, hence the rooms::.
    Photo photo = rooms::Take(view, {DrawWithPatterns(meshes[0], room, lighting_, "")});
    AddBeams(room.beams, photo);
    return photo;
}

}  // namespace tools::rooms
