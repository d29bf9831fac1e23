// What each sub-mesh of a figure shows: cloth, skin, face, eyes, hair. The model's text asset NAME.draw_info defines it.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

class SceneObject;
class TextAsset;

namespace Ovra::ModelLib {

struct CharacterDrawInfo {
    RECORD(CharacterDrawInfo)
    enum class SubMeshCategory { None = -1, Etc, Cloth, BodySkin, ChrColor, Face, Eye, Hair, RC_Outline, Num };
    enum class MergeType { None = -1, NoMerged, Merged, Num };

    struct SubMesh {
        RECORD(SubMesh)
        std::string material_name, category_str;
        SubMeshCategory category = SubMeshCategory::Etc;
    };
    struct Mesh {
        RECORD(Mesh)
        std::string mesh_name;
        std::vector<SubMesh> sub_meshes;
    };
    struct Model {
        RECORD(Model)
        std::vector<Mesh> meshes;
    };

    std::string date, kind;
    Model model;

    // The first two read the text asset. Without one, they guess the categories from names, as CreateFromModel always does.
    static CharacterDrawInfo ImportFromTextAssetOrCreate(std::string_view asset_name, SceneObject& go, const TextAsset* text_asset);
    static CharacterDrawInfo ImportOrCreate(std::string_view asset_name, SceneObject& go);
    static CharacterDrawInfo CreateFromModel(SceneObject& model_go);

    const Mesh* FindMesh(std::string_view mesh_name) const;

    // The names without the suffixes that copies get.
    static std::string_view GetAssetNameMesh(std::string_view mesh_name);
    static std::string_view GetAssetNameMaterial(std::string_view material_name);
};
ENUM_NAMES(CharacterDrawInfo::SubMeshCategory)
ENUM_NAMES(CharacterDrawInfo::MergeType)

}  // namespace Ovra::ModelLib
