/*
 * Gathers lit vertices and the triangles between them and saves both as one mesh; triangles refer
 * to the numbers that Add returns.
 */
#include "tools/stages/LitMesh.h"

#include "tools/shared/WriteFile.h"

namespace tools::stages {

uint32_t LitMesh::Add(Vector3 at, Color paint, Vector3 light, const Shares& shares, Vector2 place) {
    mesh_->EditPositions().push_back(at);
    mesh_->EditColors().push_back(paint);
    mesh_->EditTangents().push_back({light.x, light.y, light.z, 0});
    mesh_->EditCoordinates(0).push_back(place);
    // The four shares travel in pairs: Screen and Back here, Sides and Floor in the next set.
    mesh_->EditCoordinates(1).push_back({shares[Screen], shares[Back]});
    mesh_->EditCoordinates(2).push_back({shares[Sides], shares[Floor]});
    return uint32_t(mesh_->VertexCount() - 1);
}

void LitMesh::Write(const std::string& path, const std::string& name) const {
    mesh_->SetName(name);
    mesh_->SetTriangles(triangles_);
    WriteFile(path, AsText(mesh_->Encode()));
}

}  // namespace tools::stages
