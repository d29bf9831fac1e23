/*
 * Counts what a figure is made of, by walking the active skinned shapes below an object.
 * CreateMeshMetrics measures one mesh, and the model functions collect or add up such results.
 * CreateSkeletonMetrics starts from a given list of bones and then adds, mesh by mesh, how many
 * vertices each one moves. Nothing here changes the figure.
 */
#include "chara/runtime/ModelMetrics.h"

#include <algorithm>

#include "chara/runtime/Character.h"
#include "engine/draw/SkinnedShape.h"

namespace Ovra {
namespace {

std::vector<SkinnedShape*> ShapesOf(SceneObject& root) {
    std::vector<SkinnedShape*> shapes = root.GetAllBelow<SkinnedShape>(Search::ActiveOnly);
    // Shapes without a mesh are dropped here, because the callers use the mesh without a check.
    std::erase_if(shapes, [](const SkinnedShape* shape) { return !shape->mesh; });
    return shapes;
}

template <class Metrics>
void SetNames(Metrics& metrics, const Character& chr) {
    metrics.chara_id = chr.GetCharacterID();
    metrics.head_asset_name = chr.GetHeadAssetName();
    metrics.body_asset_name = chr.GetBodyAssetName();
}

}  // namespace

MeshMetrics CreateMeshMetrics(const SkinnedShape& rend) {
    const Mesh& mesh = *rend.mesh;
    // Filled by position, so the order of the first fields in MeshMetrics matters.
    MeshMetrics metrics{mesh.Name(), int(mesh.BlendShapes().size()), int(mesh.VertexCount())};
    // A vertex with two positive weights raises entry 1. One without any is left out, since an
    // index of 0 - 1 would lie far outside the array.
    for (const BoneWeights& vertex : mesh.Weights())
        if (const auto bones = std::ranges::count_if(vertex.weights, [](float weight) { return weight > 0; }))
            ++metrics.infulence_vertices[size_t(bones) - 1];
    // emplace_back returns the new entry, so this stores each part's count and adds it to the
    // total: parts of 300 and 60 indices make 360.
    for (int i = 0; i < mesh.SubMeshCount(); ++i) metrics.index_count += metrics.sub_meshes.emplace_back(int(mesh.Triangles(i).size())).index_count;
    return metrics;
}

ModelMetrics CreateModelMetrics(SceneObject& root_go) {
    ModelMetrics metrics;
    for (const SkinnedShape* shape : ShapesOf(root_go)) metrics.meshes.push_back(CreateMeshMetrics(*shape));
    return metrics;
}

ModelMetrics CreateModelMetrics(const Character& chr) {
    ModelMetrics metrics = CreateModelMetrics(*chr.Host());
    SetNames(metrics, chr);
    return metrics;
}

int CalcModelVertexCount(SceneObject& go) {
    int count = 0;
    for (const SkinnedShape* shape : ShapesOf(go)) count += int(shape->mesh->VertexCount());
    return count;
}

int CalcModelIndexCount(SceneObject& go) {
    int count = 0;
    for (const SkinnedShape* shape : ShapesOf(go)) count += CreateMeshMetrics(*shape).index_count;
    return count;
}

SkeletonMetrics CreateSkeletonMetrics(const Character& chr, const std::vector<CharacterSkeleton::BoneDetail>& details) {
    SkeletonMetrics metrics;
    SetNames(metrics, chr);
    for (const auto& detail : details) {
        const SceneObject& bone = *detail.go1;
        metrics.bones.push_back({bone.Name(), CharacterSkeleton::GetFullPath(&bone, chr.GetModel00Node()), CharacterSkeleton::IsMotionBone(bone),
                                 CharacterSkeleton::IsAssistBone(bone), CharacterSkeleton::IsSwayBone(bone, false, false)});
    }
    for (const SkinnedShape* shape : ShapesOf(*chr.Host())) {
        // A vertex names its bones by their position in its own shape's list, so the uses are
        // counted per shape first. They are matched to the skeleton by name afterwards.
        std::vector<int> uses(shape->bones.size());
        for (const BoneWeights& vertex : shape->mesh->Weights())
            for (size_t i = 0; i < 4; ++i)
                if (vertex.weights[i] > 0 && vertex.bones[i] < uses.size()) ++uses[vertex.bones[i]];
        for (size_t i = 0; i < uses.size(); ++i) {
            if (!uses[i] || !shape->bones[i]) continue;
            // Bones that aren't in the given list are skipped. If two share a name, the first gets
            // the count.
            const auto bone = std::ranges::find(metrics.bones, shape->bones[i]->Name(), &BoneMetrics::bone_name);
            if (bone != metrics.bones.end() && bone != metrics.bones.begin()) bone->refer_count += uses[i];
        }
    }
    metrics.assist_bone_count = int(std::ranges::count_if(metrics.bones, &BoneMetrics::is_assist));
    metrics.sway_bone_count = int(std::ranges::count_if(metrics.bones, &BoneMetrics::is_sway));
    // Has to follow the loop over the shapes, which fills refer_count.
    metrics.has_weight_bone_count = int(std::ranges::count_if(metrics.bones, [](const BoneMetrics& bone) { return bone.refer_count > 0; }));
    return metrics;
}

}  // namespace Ovra
