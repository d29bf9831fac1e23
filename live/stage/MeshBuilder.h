// Collects quads for a mesh.
#pragma once
#include <array>
#include <vector>

#include "engine/draw/Mesh.h"

namespace Ovra::Live {

struct MeshBuilder {
    static constexpr std::array<uint32_t, 6> tri2{0, 2, 1, 2, 3, 1};
    // Corners run lower left, lower right, upper left, upper right.
    static constexpr std::array<Vector2, 4> uv4{{{0, 0}, {1, 0}, {0, 1}, {1, 1}}};

    std::vector<Vector3> verts, norms;
    std::vector<Vector2> uvs;
    std::vector<uint32_t> tris;

    void CloseQuad() {  // makes two triangles of the last four vertices
        const auto first = uint32_t(verts.size()) - 4;
        for (const uint32_t corner : tri2) tris.push_back(first + corner);
    }
    void ToMesh(Mesh& mesh) const {
        mesh.EditPositions() = verts;
        mesh.EditCoordinates() = uvs;
        mesh.EditNormals() = norms;
        mesh.SetTriangles(tris);
        mesh.RecomputeBounds();
    }
};

}  // namespace Ovra::Live
