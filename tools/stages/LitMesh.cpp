#include "tools/stages/LitMesh.h"

#include "tools/shared/WriteFile.h"

namespace tools::stages {

uint32_t LitMesh::Add(Vector3 at, Color paint, Vector3 light, const Shares& shares, Vector2 place) {
    at_.push_back(at);
    paint_.push_back(paint);
    light_.push_back({light.x, light.y, light.z, 0});
    place_.push_back(place);
    first_.push_back({shares[Screen], shares[Back]});
    second_.push_back({shares[Sides], shares[Floor]});
    return uint32_t(at_.size() - 1);
}

void LitMesh::Write(const std::string& path, const std::string& name) const {
    const Asset<Mesh> mesh = Mesh::Make(name);
    mesh->EditPositions() = at_;
    mesh->EditColors() = paint_;
    mesh->EditTangents() = light_;
    mesh->EditCoordinates(0) = place_;
    mesh->EditCoordinates(1) = first_;
    mesh->EditCoordinates(2) = second_;
    mesh->SetTriangles(triangles_);
    WriteFile(path, AsText(mesh->Encode()));
}

}  // namespace tools::stages
