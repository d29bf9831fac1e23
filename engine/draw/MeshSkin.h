// What a mesh's weights come to, for skinning.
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
    void Send();  // to the device, what has been built since

    // The box around what each bone moves, before it moves; of negative extent where it moves nothing.
    const std::vector<Box>& Reaches() const { return reaches_; }
    uint32_t Vertices() const { return vertexBuffer_; }  // buffer of one SkinVertex a vertex
    uint32_t Version() const { return version_; }        // grows when vertices, weights or blend shapes have changed

private:
    std::vector<SkinVertex> vertices_;  // until they are sent
    std::vector<Box> reaches_;
    uint32_t vertexBuffer_ = 0, version_ = 0;
};
