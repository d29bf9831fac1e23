// Vertices and triangles, which can be read and changed at run time.
#pragma once
#include <array>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/Fields.h"

struct Box {
    Vector3 centre, extents;
    constexpr bool operator==(const Box&) const = default;
    constexpr Vector3 Min() const { return centre - extents; }
    constexpr Vector3 Max() const { return centre + extents; }
    static Box FromMinMax(Vector3 min, Vector3 max) { return {(min + max) * 0.5f, (max - min) * 0.5f}; }
};

struct BoneWeights {
    std::array<uint16_t, 4> bones{};
    std::array<float, 4> weights{};
};

struct BlendFrame {
    float weight = 100;
    std::vector<Vector3> positions, normals, tangents;  // one delta for each vertex, or an empty list
};
struct BlendShape {
    std::string name;
    std::vector<BlendFrame> frames;
};

// A simpler form of a skinned mesh, drawn when the mesh looks small. It lacks the mesh's last vertices.
struct CoarseForm {
    std::vector<uint32_t> standIns;  // for each missing vertex, the index of the one that replaces it
    float missed = 0;                // how far the surface of this form may be from the full mesh's
};

struct MeshDevice;
class MeshSkin;

class Mesh : public Object {
    OBJECT(Mesh, void)
public:
    static Asset<Mesh> Make(std::string name = {});
    static Asset<Mesh> Quad();  // one unit wide and high, centred on the origin, facing -z
    // Null for damaged bytes.
    static Asset<Mesh> Decode(std::string name, std::span<const uint8_t> bytes);
    // Small: most numbers have only 8 or 16 bits, blend shapes have positions only for vertices that they move, and all of it is compressed.
    enum class Precision : uint8_t { Full, Small };
    std::vector<uint8_t> Encode(Precision precision = Precision::Full) const;

    Asset<Mesh> Copy() const;  // keeps the name
    void Clear();              // removes all vertices, triangles and blend shapes

    size_t VertexCount() const { return positions_.size(); }
    const std::vector<Vector3>& Positions() const { return positions_; }
    const std::vector<Vector3>& Normals() const { return normals_; }
    const std::vector<Vector4>& Tangents() const { return tangents_; }
    const std::vector<Color>& Colors() const { return colors_; }
    const std::vector<Vector2>& Coordinates(int set = 0) const { return coordinates_[set]; }  // sets 0, 1 and 2
    const std::vector<BoneWeights>& Weights() const { return weights_; }
    const std::vector<Matrix>& BindPoses() const { return bindPoses_; }

    // For changes in place. The device gets the new data with the next draw; call again for later changes.
    std::vector<Vector3>& EditPositions();
    std::vector<Vector3>& EditNormals();
    std::vector<Vector4>& EditTangents();
    std::vector<Color>& EditColors();
    std::vector<Vector2>& EditCoordinates(int set = 0);
    std::vector<BoneWeights>& EditWeights();
    std::vector<Matrix>& EditBindPoses();

    int SubMeshCount() const { return int(subMeshes_.size()); }
    void SetSubMeshCount(int count);                                // drops the last ones or appends empty ones
    const std::vector<uint32_t>& Triangles(int subMesh = 0) const;  // empty when there is no such sub-mesh
    std::vector<uint32_t>& EditTriangles(int subMesh = 0);          // appends empty sub-meshes until this one exists
    void SetTriangles(std::vector<uint32_t> indices, int subMesh = 0) { EditTriangles(subMesh) = std::move(indices); }

    // The meshes of idols have a coarse form. Code that changes such a mesh must keep the order of its vertices.
    const CoarseForm& Coarse() const { return coarse_; }
    void SetCoarse(CoarseForm form);

    const std::vector<BlendShape>& BlendShapes() const;
    void AddBlendFrame(std::string_view shape, BlendFrame frame);
    void ClearBlendShapes();
    int FindBlendShape(std::string_view name) const;  // -1 when there is none

    // Computed from the vertices, unless SetBounds has set others. RecomputeBounds returns to the computed ones.
    const Box& Bounds() const;
    void SetBounds(const Box& bounds);
    void RecomputeBounds();

    ~Mesh() override;

    // ---- for Graphics and skinning ----
    enum Part : uint32_t { Vertices = 1, Indices = 2, Bones = 4, Blends = 8 };
    uint32_t TakeStale(uint32_t parts) { return std::exchange(stale_, stale_ & ~parts) & parts; }
    bool IsStale() const { return stale_ != 0; }
    MeshDevice& Device();
    MeshSkin& Skin();  // brought up to date with the mesh

private:
    Mesh();

    std::vector<Vector3> positions_, normals_;
    std::vector<Vector4> tangents_;
    std::vector<Color> colors_;
    std::array<std::vector<Vector2>, 3> coordinates_;
    std::vector<BoneWeights> weights_;
    std::vector<Matrix> bindPoses_;
    std::vector<std::vector<uint32_t>> subMeshes_;
    CoarseForm coarse_;
    std::shared_ptr<std::vector<BlendShape>> blendShapes_;  // copies of the mesh share them until one changes its blend shapes
    mutable Box bounds_;
    mutable bool areBoundsStale_ = true;
    bool areBoundsSet_ = false;
    uint32_t stale_ = Vertices | Indices | Bones | Blends;
    std::unique_ptr<MeshDevice> device_;
    std::unique_ptr<MeshSkin> skin_;
};
