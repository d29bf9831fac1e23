/*
 * OnStart() clones the sky and edits the clone's own mesh, so the original dome stays whole.
 * Heights and edge are compared in world space, and the clone is removed with the component.
 */
#include "live/stage/SkyGen.h"

#include "engine/draw/MeshShape.h"

DESCRIBE(Ovra::Live::SkyGen, FIELDS(sky, floor, Marker))

namespace Ovra::Live {

void SkyGen::OnStart() {
    const Shape* ground = floor ? floor->Get<Shape>() : nullptr;
    if (!sky || !ground) return;
    sky2_ = Clone(sky.Get(), Host());
    sky2_->SetName("sky2");
    sky2_->SetActive(true);
    const auto shape = sky2_->Get<MeshShape>();
    if (!shape || !shape->Mesh()) return;
    const float zMax = ground->WorldBounds().Max().z;
    Mesh& mesh = *shape->OwnMesh();
    std::vector<Vector3>& corners = mesh.EditPositions();
    std::vector<Flag> isClipped(corners.size());
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vector3 world = sky2_->place.PointToWorld(corners[i]);
        if (world.z <= zMax) continue;
        corners[i] = sky2_->place.PointToLocal({world.x, world.y, zMax});
        isClipped[i] = true;
    }
    std::vector<uint32_t>& triangles = mesh.EditTriangles();
    // A triangle with three moved corners would stand as a wall at the edge. Giving it one corner
    // three times leaves it no area, while partly moved triangles still reach the edge.
    for (size_t i = 0; i + 2 < triangles.size(); i += 3)
        if (isClipped[triangles[i]] && isClipped[triangles[i + 1]] && isClipped[triangles[i + 2]]) triangles[i + 1] = triangles[i + 2] = triangles[i];
    mesh.RecomputeBounds();
}

void SkyGen::OnDestroyed() {
    if (sky2_) Destroy(sky2_.Get());
}

}  // namespace Ovra::Live
