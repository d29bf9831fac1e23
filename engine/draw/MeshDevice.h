// The buffers of a mesh on the device.
#pragma once
#include <array>
#include <cstdint>
#include <vector>

class Mesh;

// The attributes of a vertex, as numbered in shaders.
enum class VertexPlace : uint8_t { Position, Normal, Tangent, Color, Coordinate, Coordinate2, Coordinate3, Count };

struct MeshDevice {
    uint32_t vertexArray = 0, vertices = 0, indices = 0;
    std::array<int64_t, size_t(VertexPlace::Count)> offsets{};  // in `vertices`, in bytes; -1 if the mesh has no such data
    std::vector<uint32_t> firsts;                               // where each sub-mesh begins in `indices`, and where the last one ends
    std::vector<uint32_t> coarseFirsts;                         // the same for the coarse form, if there is one
    uint32_t highest = 0;                                       // the highest vertex index in the triangles
    uint32_t version = 0, arrayVersion = 0;                     // `version` grows when the layout changes; vertexArray was made for `arrayVersion`

    static MeshDevice& Of(Mesh& mesh);  // first sends to the device what has changed in the mesh

    // A vertex array of the mesh, with positions, normals and tangents from another buffer if one is given.
    uint32_t MakeArray(uint32_t skinned = 0) const;
    static constexpr int SkinnedNumbers = 10;  // floats of a vertex in that buffer

    static void Describe(uint32_t place, int numbers, uint32_t type, bool normalized, int stride, int64_t offset);

    MeshDevice() = default;
    MeshDevice(const MeshDevice&) = delete;
    ~MeshDevice();

private:
    void SendVertices(const Mesh& mesh);
    void SendIndices(const Mesh& mesh);
};
