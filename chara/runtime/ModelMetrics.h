// Statistics of a figure: its meshes, and how their vertices are bound to its skeleton.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "chara/model/CharacterSkeleton.h"

class SkinnedShape;

namespace Ovra {

class Character;

struct MeshMetrics {
    std::string mesh_name;
    int blend_shape_count = 0, vertex_count = 0, index_count = 0;
    std::array<int, 4> infulence_vertices{};  // vertices bound to one, two, three and four bones
    struct SubMesh {
        int index_count = 0;
    };
    std::vector<SubMesh> sub_meshes;
};

struct ModelMetrics {
    std::string chara_id, head_asset_name, body_asset_name;  // empty unless created from a Character
    std::vector<MeshMetrics> meshes;
};

struct BoneMetrics {
    std::string bone_name, full_path;  // full_path: the bone's path below MODEL_00
    bool has_motion = false, is_assist = false, is_sway = false;
    int refer_count = 0;  // vertices that it moves; always 0 for the first bone
};

struct SkeletonMetrics {
    std::string chara_id, head_asset_name, body_asset_name;
    std::vector<BoneMetrics> bones;
    int assist_bone_count = 0, sway_bone_count = 0, has_weight_bone_count = 0;
};

MeshMetrics CreateMeshMetrics(const SkinnedShape& rend);
ModelMetrics CreateModelMetrics(SceneObject& root_go);
ModelMetrics CreateModelMetrics(const Character& chr);
int CalcModelVertexCount(SceneObject& go);
int CalcModelIndexCount(SceneObject& go);
SkeletonMetrics CreateSkeletonMetrics(const Character& chr, const std::vector<CharacterSkeleton::BoneDetail>& bones);

}  // namespace Ovra
