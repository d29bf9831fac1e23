/*
 * The constructor keeps each shape's mesh and builds a reversed copy of it, two places further on
 * in meshes_. update_afterCam() then only swaps meshes, and only when the camera's side changes. A
 * missing shape leaves its places empty, so the indices of the other one still fit.
 */
#include "live/stage/MeshNR.h"

#include <algorithm>

#include "engine/draw/MeshShape.h"

namespace Ovra::Live {

namespace {
constexpr float NearerBy = 0.01f;  // metres by which the sticks are moved toward the camera
}

Asset<Mesh> MeshNR::Reversed(const Mesh& mesh) {
    Asset<Mesh> copy = mesh.Copy();
    copy->SetName(mesh.Name() + "_Rev");
    std::ranges::reverse(copy->EditPositions());
    std::ranges::reverse(copy->EditNormals());
    std::ranges::reverse(copy->EditCoordinates());
    if (!copy->Colors().empty()) std::ranges::reverse(copy->EditColors());
    const auto last = uint32_t(mesh.VertexCount()) - 1;
    std::vector<uint32_t>& triangles = copy->EditTriangles();
    std::ranges::reverse(triangles);
    // The vertices were reversed too, so each index has to follow its vertex: of 8 vertices,
    // number 5 is now number 2.
    for (uint32_t& corner : triangles) corner = last - corner;
    copy->SetBounds(mesh.Bounds());
    return copy;
}

MeshNR::MeshNR(SceneObject* cyasubCya, SceneObject* cyasubSil) {
    size_t i = 0;
    for (SceneObject* sub : {cyasubCya, cyasubSil}) {
        const auto shape = sub ? sub->Get<MeshShape>() : nullptr;
        if (shape && shape->Mesh()) {
            filters_[i] = shape;
            meshes_[i] = shape->mesh;
            meshes_[i + 2] = Reversed(*shape->Mesh());
            const Box bounds = shape->WorldBounds();
            zmin_ = bounds.Min().z, zmax_ = bounds.Max().z;
        }
        ++i;
    }
}

void MeshNR::update_afterCam(Vector3 camForward) {
    if (!camTra) return;
    const float z = camTra->place.Position().z;
    // With bounds from 2 to 20, a camera at 25 gets the reversed order, one at 0 the normal order,
    // and one at 10 depends on where it looks.
    const int reversed = z > zmax_ || (z >= zmin_ && camForward.z < 0);
    if (std::exchange(curPtr_, reversed) != reversed)
        for (size_t i = 0; i < filters_.size(); ++i)
            if (filters_[i]) filters_[i]->SetMesh(meshes_[i + size_t(2 * reversed)]);
    if (filters_[0]) filters_[0]->Place().SetLocalPosition(camForward * -NearerBy);
}

}  // namespace Ovra::Live
