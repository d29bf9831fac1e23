/*
 * OnWake() goes through the active top objects and gives each suitable shape below them a copy of
 * its mesh with new tangents. The source mesh is kept beside its shape in sources_, from which
 * OnDestroyed() puts it back.
 */
#include "live/stage/SoftNormalGenComu.h"

#include <algorithm>

#include "engine/core/Maths.h"
#include "engine/draw/MeshShape.h"
#include "engine/draw/SkinnedShape.h"
#include "live/direction/UtilPelkin.h"

DESCRIBE(Ovra::Live::SoftNormalGenComu, FIELDS(margin, topObjs))

namespace Ovra::Live {

namespace {

// The shader's name must have something before "SoftOutline".
bool HasSoftOutline(const Shape& ren) {
    return std::ranges::any_of(ren.Materials(), [](const Asset<Material>& material) {
        const size_t at = material ? material->ShaderName().find("SoftOutline") : std::string::npos;
        return at != std::string::npos && at > 0;
    });
}

Asset<Mesh>* MeshOf(Shape& ren) {
    if (auto* shape = Cast<MeshShape>(&ren)) return &shape->mesh;
    if (auto* skinned = Cast<SkinnedShape>(&ren)) return &skinned->mesh;
    return nullptr;
}

}  // namespace

std::vector<Vector4> SoftNormalGenComu::SoftNormals(std::span<const Vector3> positions, std::span<const Vector3> normals, float margin) {
    std::vector<Vector4> soft(positions.size());
    std::vector<uint32_t> left(positions.size()), group;
    for (uint32_t i = 0; i < left.size(); ++i) left[i] = i;
    // Each round takes the first vertex left and every other one within margin of it, not of each
    // other. The first vertex has distance 0 to itself, so the list shrinks each time, provided
    // that margin isn't negative.
    while (!left.empty()) {
        group.clear();
        Vector3 sum;
        const Vector3 place = positions[left.front()];
        std::erase_if(left, [&](uint32_t i) {
            if (UtilPelkin::SimpleDistance(positions[i], place) > margin) return false;
            group.push_back(i);
            // Normals count equally, whatever their length: (1, 0, 0) and (0, 2, 0) give about
            // (0.707, 0.707, 0).
            sum += Maths::Normalize(normals[i]);
            return true;
        });
        const Vector3 normal = Maths::Normalize(sum);
        for (const uint32_t i : group) soft[i] = {normal.x, normal.y, normal.z, 0};
    }
    return soft;
}

void SoftNormalGenComu::OnWake() {
    if (topObjs.empty()) return oneTop(*Host());
    for (const Ref<SceneObject>& top : topObjs)
        if (top) oneTop(*top);
}

void SoftNormalGenComu::oneTop(SceneObject& topObj) {
    if (!topObj.IsActive()) return;
    for (Shape* ren : topObj.GetAllBelow<Shape>()) oneObj(*ren);
}

void SoftNormalGenComu::oneObj(Shape& ren) {
    Asset<Mesh>* mesh = HasSoftOutline(ren) ? MeshOf(ren) : nullptr;
    if (!mesh || !*mesh || (*mesh)->Normals().size() != (*mesh)->VertexCount()) return;
    Asset<Mesh> copy = (*mesh)->Copy();
    copy->EditTangents() = SoftNormals(copy->Positions(), copy->Normals(), margin);
    // The shape now shows the copy, and other users of the source mesh see no change.
    sources_.push_back({&ren, std::exchange(*mesh, copy)});
}

void SoftNormalGenComu::OnDestroyed() {
    for (auto& [ren, source] : sources_)
        if (ren) *MeshOf(*ren) = source;
    sources_.clear();
}

}  // namespace Ovra::Live
