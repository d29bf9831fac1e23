// A mesh's bone weights, prepared for skinning.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/draw/Mesh.h"

struct SkinVertex {
    float weights[4];  // largest first
    uint16_t bones[4];
};

class MeshSkin {
public:
    MeshSkin() = default;
    MeshSkin(const MeshSkin&) = delete;
    ~MeshSkin();

    void Build(const Mesh& mesh);
    void Send();  // sends new vertices to the device

    // For each bone, a box around the vertices that it moves, in the mesh's space; with negative extents if there are none.
    const std::vector<Box>& Reaches() const { return reaches_; }
    uint32_t Vertices() const { return vertexBuffer_; }  // buffer with a SkinVertex for each vertex
    uint32_t Version() const { return version_; }        // grows when vertices, weights or blend shapes have changed

private:
    std::vector<SkinVertex> vertices_;  // emptied when they are sent
    std::vector<Box> reaches_;
    uint32_t vertexBuffer_ = 0, version_ = 0;
};
