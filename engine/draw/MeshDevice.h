// What the device holds of a mesh.
#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "engine/draw/Graphics.h"

struct MeshDevice {
    uint32_t vertexArray = 0, vertices = 0, indices = 0;
    std::array<int64_t, size_t(VertexPlace::Count)> offsets{};  // -1 when the mesh has no such data
    std::vector<uint32_t> firsts;                               // of the sub-meshes' indices, and the end
    uint32_t highest = 0;                                       // vertex that its triangles lead to
    uint32_t version = 0, arrayVersion = 0;                     // grows when the layout changes

    MeshDevice() = default;
    MeshDevice(const MeshDevice&) = delete;
    ~MeshDevice() {
        Graphics::Discard(Graphics::Kind::VertexArray, vertexArray);
        Graphics::Discard(Graphics::Kind::Buffer, vertices);
        Graphics::Discard(Graphics::Kind::Buffer, indices);
    }
};
