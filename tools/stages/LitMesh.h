// A mesh of lit vertices for the stage's shaders.
#pragma once
#include <array>
#include <string>

#include "engine/draw/Mesh.h"
#include "tools/shared/WriteFile.h"

namespace tools::stages {

// Light sources that change during a song. Each vertex stores the share of each source that reaches it.
enum Source { Screen, Back, Sides, Floor, Sources };
using Shares = std::array<float, Sources>;
inline Shares operator*(const Shares& s, float factor) { return {s[0] * factor, s[1] * factor, s[2] * factor, s[3] * factor}; }

class LitMesh {
public:
    // paint: the surface's colour. light: the light that never changes. Returns the vertex's number.
    uint32_t Add(Vector3 at, Color paint, Vector3 light, const Shares& shares, Vector2 uv = {}) {
        mesh_->EditPositions().push_back(at);
        mesh_->EditColors().push_back(paint);
        mesh_->EditTangents().push_back({light.x, light.y, light.z, 0});
        mesh_->EditCoordinates(0).push_back(uv);
        mesh_->EditCoordinates(1).push_back({shares[Screen], shares[Back]});
        mesh_->EditCoordinates(2).push_back({shares[Sides], shares[Floor]});
        return uint32_t(mesh_->VertexCount() - 1);
    }
    void AddTriangle(uint32_t a, uint32_t b, uint32_t c) { triangles_.insert(triangles_.end(), {a, b, c}); }
    void AddQuad(uint32_t a, uint32_t b, uint32_t c, uint32_t d) { triangles_.insert(triangles_.end(), {a, b, c, a, c, d}); }
    void AddQuadOfLastFour() {
        const auto end = uint32_t(mesh_->VertexCount());
        AddQuad(end - 4, end - 3, end - 2, end - 1);
    }
    void Write(const std::string& path, const std::string& name) const {
        mesh_->SetName(name);
        mesh_->SetTriangles(triangles_);
        WriteFile(path, AsText(mesh_->Encode()));
    }

private:
    Asset<Mesh> mesh_ = Mesh::Make();
    std::vector<uint32_t> triangles_;
};

}  // namespace tools::stages
