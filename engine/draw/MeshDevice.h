// What the device holds of a mesh.
#pragma once
#include <array>
#include <cstdint>
#include <vector>

class Mesh;

// The places of a vertex's data, in the order of their names in shaders.
enum class VertexPlace : uint8_t { Position, Normal, Tangent, Color, Coordinate, Coordinate2, Coordinate3, Count };

struct MeshDevice {
    uint32_t vertexArray = 0, vertices = 0, indices = 0;
    std::array<int64_t, size_t(VertexPlace::Count)> offsets{};  // -1 when the mesh has no such data
    std::vector<uint32_t> firsts;                               // of the sub-meshes' indices, and the end
    std::vector<uint32_t> coarseFirsts;                         // of the coarse form's, if there is one
    uint32_t highest = 0;                                       // vertex that its triangles lead to
    uint32_t version = 0, arrayVersion = 0;                     // grows when the layout changes

    static MeshDevice& Of(Mesh& mesh);  // sends what has changed

    // The mesh's data, with positions, normals and tangents from another buffer if one is given.
    uint32_t MakeArray(uint32_t skinned = 0) const;
    static constexpr int SkinnedNumbers = 10;  // of a vertex in that buffer

    static void Describe(uint32_t place, int numbers, uint32_t type, bool normalized, int stride, int64_t offset);

    MeshDevice() = default;
    MeshDevice(const MeshDevice&) = delete;
    ~MeshDevice();
};
