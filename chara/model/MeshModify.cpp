/*
 * Edits the meshes of a loaded figure: marks vertices for shaders, folds blend shapes into the
 * vertices, sets the weights for the physique and appends a sub-mesh. The methods that take an
 * object visit the active skinned shapes below it and skip those without a mesh. SetSlenderGlamour
 * must run before BakeBlendShape, as baking uses the present weights and then removes the blend
 * shapes that SetSlenderGlamour finds by name.
 */
#include "chara/model/MeshModify.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SkinnedShape.h"

namespace Ovra::ModelLib {

void MeshModify::AddAdditionalUV(Mesh& mesh, int submesh_index_body_skin, std::span<const int> submesh_indices_cloth, int submesh_index_face,
                                 std::span<const int> submesh_indices_own_color) {
    // Index 2 is the third UV set. Its old content is lost, and vertices that no mark reaches end
    // at 0, 0.
    std::vector<Vector2>& kinds = mesh.EditCoordinates(2);
    kinds.assign(mesh.VertexCount(), {});
    const auto mark = [&](int part, float Vector2::* axis, float value) {
        if (part >= 0)
            for (uint32_t vertex : mesh.Triangles(part)) kinds[vertex].*axis = value;
    };
    // A vertex shared by several parts is written several times and the last mark wins: own colour
    // replaces skin in x, the face replaces cloth in y.
    mark(submesh_index_body_skin, &Vector2::x, 1);
    for (int part : submesh_indices_cloth) mark(part, &Vector2::y, 1);
    mark(submesh_index_face, &Vector2::y, 2);
    for (int part : submesh_indices_own_color) mark(part, &Vector2::x, -1);
}

void MeshModify::BakeBlendShape(SceneObject* go) {
    if (!go) return;
    for (SkinnedShape* shape : go->GetAllBelow<SkinnedShape>(Search::ActiveOnly)) BakeBlendShape(*shape);
}

// A blend shape can have several frames. Each is multiplied by the blend shape's weight and by its own.
void MeshModify::BakeBlendShape(SkinnedShape& rend) {
    Mesh* mesh = rend.Mesh();
    if (!mesh || mesh->BlendShapes().empty()) return;
    std::vector<Vector3>&positions = mesh->EditPositions(), &normals = mesh->EditNormals();
    std::vector<Vector4>& tangents = mesh->EditTangents();
    for (size_t shape = 0; shape < mesh->BlendShapes().size(); ++shape)
        for (const BlendFrame& frame : mesh->BlendShapes()[shape].frames) {
            // Both weights are percentages: a blend weight of 50 and a frame weight of 100 give
            // 0.5 * 1 = 0.5.
            const float weight = rend.BlendWeight(int(shape)) / 100 * (frame.weight / 100);
            if (weight == 0) continue;
            // A frame may have fewer entries than the mesh, or none, so the shorter list sets the
            // limit here and below.
            for (size_t i = 0; i < std::min(positions.size(), frame.positions.size()); ++i) positions[i] += frame.positions[i] * weight;
            for (size_t i = 0; i < std::min(normals.size(), frame.normals.size()); ++i) normals[i] += frame.normals[i] * weight;
            for (size_t i = 0; i < std::min(tangents.size(), frame.tangents.size()); ++i) {
                const Vector3 move = frame.tangents[i] * weight;
                // w holds the sign of the bitangent, not a part of the direction, so it stays.
                tangents[i] = {tangents[i].x + move.x, tangents[i].y + move.y, tangents[i].z + move.z, tangents[i].w};
            }
        }
    // The vertices contain the moves now. Blend shapes left here would be applied a second time in
    // drawing.
    mesh->ClearBlendShapes();
}

void MeshModify::SetSlenderGlamour(SceneObject* go, float rate) {
    if (!go) return;
    // A rate of 0.25 gives slender 50 and full 0; 0.75 gives slender 0 and full 50. The rate isn't
    // clamped.
    const float slender = rate < 0.5f ? std::trunc((0.5f - rate) * 200) : 0, full = rate < 0.5f ? 0 : std::trunc((rate - 0.5f) * 200);
    for (SkinnedShape* shape : go->GetAllBelow<SkinnedShape>(Search::ActiveOnly)) {
        if (!shape->mesh) continue;
        const std::vector<BlendShape>& blends = shape->mesh->BlendShapes();
        for (size_t i = 0; i < blends.size(); ++i) {
            // Zeros are written too, so a change from slender to full leaves nothing of the former
            // weight.
            if (blends[i].name.find("_sle") != std::string::npos) shape->SetBlendWeight(int(i), slender);
            if (blends[i].name.find("_gla") != std::string::npos) shape->SetBlendWeight(int(i), full);
        }
    }
}

void MeshModify::AddMergedSubMeshes(SceneObject* go) {
    if (!go) return;
    for (SkinnedShape* shape : go->GetAllBelow<SkinnedShape>(Search::ActiveOnly)) {
        Mesh* mesh = shape->Mesh();
        if (!mesh) continue;
        std::vector<uint32_t> all;
        for (int part = 0; part < mesh->SubMeshCount(); ++part) all.insert(all.end(), mesh->Triangles(part).begin(), mesh->Triangles(part).end());
        // The count is the index after the last sub-mesh, so this appends one. A second call would
        // gather the merged triangles as well.
        mesh->SetTriangles(std::move(all), mesh->SubMeshCount());
        std::vector<Asset<Material>> materials = shape->Materials();
        materials.emplace_back();
        shape->SetMaterials(std::move(materials));
    }
}

}  // namespace Ovra::ModelLib
