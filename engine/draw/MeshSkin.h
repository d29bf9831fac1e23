// What a mesh's weights and blend shapes come to, for skinning.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/draw/Mesh.h"

struct SkinVertex {
    float weights[4];  // largest first
    uint16_t bones[4];
    uint32_t firstBlend, blendCount;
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
    uint32_t Moves() const { return moveTexture_; }      // what the frames of blend shapes move; none without them

    static constexpr int Wide = 1024;  // texels in a row of a texture of numbers
    static int RowsFor(size_t texels) { return int((texels + Wide - 1) / Wide); }
    static uint32_t MakeNumbers(int rows);
    static void SendNumbers(std::vector<Vector4>& texels);  // to the texture just made or bound

private:
    std::vector<SkinVertex> vertices_;
    std::vector<Vector4> moves_;  // three texels for each frame and vertex: position with the frame's number, normal, tangent
    std::vector<Box> reaches_;
    uint32_t vertexBuffer_ = 0, moveTexture_ = 0;
    bool isSent_ = true;
};
