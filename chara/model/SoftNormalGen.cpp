/*
 * Gives shapes their own copies of meshes, with data added that their materials need: smooth
 * normals stored as tangents, or a spotlight index stored as coordinates. init runs Work once for
 * each shape below the host, and Work files the copies in the lists that SetSpotlight and
 * OnDestroyed use later. Grouping does the geometry by sorting vertex indices axis by axis.
 */
#include "chara/model/SoftNormalGen.h"

#include <numeric>

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/MeshShape.h"
#include "engine/draw/SkinnedShape.h"

namespace Ovra {
namespace {

constexpr float margin = 1e-5f;  // vertices this close on each axis count as one point

Asset<Mesh>* MeshOf(Shape& shape) {
    if (auto* skinned = Cast<SkinnedShape>(&shape)) return &skinned->mesh;
    if (auto* still = Cast<MeshShape>(&shape)) return &still->mesh;
    return nullptr;
}

// Finds vertices at the same point: groups them by x, each group by y, and each of those by z.
class Grouping {
public:
    Grouping(std::span<const Vector3> positions, std::span<const Vector3> normals)
        : tangents(positions.size()), positions_(positions), normals_(normals) {
        // The shorter input sets the limit; tangents beyond it keep their initial value.
        std::vector<uint32_t> all(std::min(positions.size(), normals.size()));
        std::iota(all.begin(), all.end(), 0);
        Group(all, 0);
    }
    std::vector<Vector4> tangents;

private:
    void Group(std::span<uint32_t> vertices, int axis) {
        constexpr float Vector3::* axes[] = {&Vector3::x, &Vector3::y, &Vector3::z};
        if (axis == 3) return Join(vertices);
        const auto at = [&](uint32_t vertex) { return positions_[vertex].*axes[axis]; };
        std::ranges::sort(vertices, [&](uint32_t a, uint32_t b) { return at(a) < at(b); });
        for (size_t begin = 0, i = 0; i < vertices.size(); ++i) {
            // Compares neighbours in sorted order, not the ends of a group. With x at 0, 0.000008
            // and 0.000016, all three form one group.
            if (i + 1 < vertices.size() && at(vertices[i + 1]) - at(vertices[i]) <= margin) continue;
            // The subspan is a view of the same index array, so sorting it by the next axis leaves
            // the other groups alone.
            Group(vertices.subspan(begin, i + 1 - begin), axis + 1);
            begin = i + 1;
        }
    }
    void Join(std::span<const uint32_t> vertices) {
        Vector3 sum;
        // Normalizing first gives each vertex the same weight, whatever the length of its normal.
        for (uint32_t vertex : vertices) sum += Maths::Normalize(normals_[vertex]);
        sum = Maths::Normalize(sum);
        for (uint32_t vertex : vertices) tangents[vertex] = {sum.x, sum.y, sum.z, 0};
    }

    std::span<const Vector3> positions_, normals_;
};

}  // namespace

std::vector<Vector4> SoftNormalGen::SmoothNormals(std::span<const Vector3> positions, std::span<const Vector3> normals) {
    return Grouping(positions, normals).tangents;
}

void SoftNormalGen::init(int idolIdx) {
    if (std::exchange(ready_, true) || !Host()->IsActive()) return;
    for (Shape* shape : Host()->GetAllBelow<Shape>()) Work(*shape);
    // Must follow the loop, since Work fills pools_.
    SetSpotlight(idolIdx);
}

void SoftNormalGen::SetSpotlight(int idolIdx) {
    for (const Asset<Mesh>& pool : pools_) pool->EditCoordinates(1).assign(pool->VertexCount(), {float(idolIdx), 0});
}

void SoftNormalGen::Work(Shape& shape) {
    static const NameId outline("_Outline"), rimLight("_RimLight");
    Asset<Mesh>* place = MeshOf(shape);
    if (!place || !*place) return;
    const std::vector<Asset<Material>>& materials = shape.Materials();
    // Goes from the last material to the first; the first match decides, so a shape gets at most
    // one copy.
    for (size_t i = materials.size(); i-- > 0;) {
        const Material* material = materials[i];
        if (!material) continue;
        const bool isSoft = material->Has(outline) || material->Has(rimLight);
        if (!isSoft && !material->ShaderName().ends_with("Chr_LightMap")) continue;
        if (isSoft && !(*place)->Tangents().empty() && Cast<SkinnedShape>(&shape)) return;  // the mesh's tangents already hold smooth normals

        Asset<Mesh> copy = (*place)->Copy();
        copy->SetName(copy->Name() + (isSoft ? "(SoftNormal後付け)" : "(LightMap後付け)"));
        if (isSoft) copy->EditTangents() = SmoothNormals(copy->Positions(), copy->Normals());
        else pools_.push_back(copy);
        // Puts the copy into the shape and keeps the original for OnDestroyed in one step.
        sources_.emplace_back(&shape, std::exchange(*place, copy));
        newMeshes_.push_back(std::move(copy));
        return;
    }
}

void SoftNormalGen::OnDestroyed() {
    // Originals go back before the copies are destroyed, so no restored shape is left with a
    // destroyed mesh. Shapes that are already gone are skipped.
    for (auto& [shape, mesh] : sources_)
        if (shape) *MeshOf(*shape) = std::move(mesh);
    for (Asset<Mesh>& mesh : newMeshes_) Destroy(mesh);
}

}  // namespace Ovra

DESCRIBE(Ovra::SoftNormalGen)
