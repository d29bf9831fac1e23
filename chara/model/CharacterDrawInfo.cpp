/*
 * Works out what each sub-mesh of a figure shows. With a text asset, the categories come from its
 * JSON, whose words CategoryOf turns into enum values; without one, CreateFromModel walks the
 * active skinned shapes and Guess judges by names. Either way, FindMesh later looks a mesh up by
 * its shortened name, and the position in sub_meshes serves as the sub-mesh's index.
 */
#include "chara/model/CharacterDrawInfo.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Strings.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"
#include "engine/draw/SkinnedShape.h"

namespace Ovra::ModelLib {

// CategoryOf searches these names, so a category that is missing here would be read as Etc.
DESCRIBE_ENUM(CharacterDrawInfo::SubMeshCategory, None, Etc, Cloth, BodySkin, ChrColor, Face, Eye, Hair, RC_Outline, Num)
DESCRIBE_ENUM(CharacterDrawInfo::MergeType, None, NoMerged, Merged, Num)

namespace {

using Category = CharacterDrawInfo::SubMeshCategory;

// Without the mark, rfind gives npos and the whole name comes back. With it, "body(SoftNormal)"
// becomes "body". The result points into the given name.
std::string_view CutAtLast(std::string_view name, std::string_view mark) { return name.substr(0, name.rfind(mark)); }

Category CategoryOf(std::string_view name) {
    for (const EnumInfo::Value& value : DescribeEnum(Category()).values)
        if (Strings::EqualIgnoringCase(value.name, name)) return Category(value.number);
    return Category::Etc;
}

// Guesses the category from names, if no text asset defines it.
Category Guess(std::string_view material, std::string_view shader, std::string_view parent) {
    const auto has = [](std::string_view text, std::string_view part) { return text.find(part) != text.npos; };
    // The first match wins, so "face_skin" counts as BodySkin. "ref" ends the search with Etc
    // before the shader is looked at.
    for (const auto& [part, category] :
         {std::pair("skin", Category::BodySkin), {"face", Category::Face}, {"eye", Category::Eye}, {"hair", Category::Hair}, {"ref", Category::Etc}})
        if (has(material, part)) return category;
    if (has(shader, "Chr_Color")) return Category::ChrColor;
    // The parent matters here: the same shader under another object gives Etc.
    return has(shader, "Chr_Basic") && parent == "obj_body_GP" ? Category::Cloth : Category::Etc;
}

}  // namespace

std::string_view CharacterDrawInfo::GetAssetNameMesh(std::string_view mesh_name) { return CutAtLast(mesh_name, "(SoftNormal"); }
std::string_view CharacterDrawInfo::GetAssetNameMaterial(std::string_view material_name) { return CutAtLast(material_name, "(Glb"); }

CharacterDrawInfo CharacterDrawInfo::ImportFromTextAssetOrCreate(std::string_view asset_name, SceneObject& go, const TextAsset* text_asset) {
    if (!text_asset) return CreateFromModel(go);
    auto info = Json::Read<CharacterDrawInfo>(text_asset->Text());
    // The described fields include category_str but not category, so category has to be derived
    // after reading.
    for (Mesh& mesh : info.model.meshes)
        for (SubMesh& part : mesh.sub_meshes) part.category = CategoryOf(part.category_str);
    return info;
}

CharacterDrawInfo CharacterDrawInfo::ImportOrCreate(std::string_view asset_name, SceneObject& go) {
    return ImportFromTextAssetOrCreate(asset_name, go, Resources::Get<TextAsset>(std::string(asset_name) + ".draw_info"));
}

CharacterDrawInfo CharacterDrawInfo::CreateFromModel(SceneObject& model_go) {
    CharacterDrawInfo info;
    info.kind = "chr.draw-info";
    for (SkinnedShape* shape : model_go.GetAllBelow<SkinnedShape>(Search::ActiveOnly)) {
        if (!shape->mesh) continue;
        Mesh& mesh = info.model.meshes.emplace_back();
        mesh.mesh_name = GetAssetNameMesh(shape->mesh->Name());
        const SceneObject* parent = shape->Host()->Parent();
        for (int i = 0; i < shape->mesh->SubMeshCount(); ++i) {
            // A sub-mesh without a material gets an entry, too, so that positions keep matching
            // the mesh's indices.
            SubMesh& part = mesh.sub_meshes.emplace_back();
            const Material* material = i < int(shape->Materials().size()) ? shape->Materials()[i].Get() : nullptr;
            if (!material) continue;
            part.material_name = GetAssetNameMaterial(material->Name());
            part.category = Guess(part.material_name, material->ShaderName(), parent ? parent->Name() : "");
        }
    }
    return info;
}

// Only the given name is shortened; the stored one has to be without a suffix already.
const CharacterDrawInfo::Mesh* CharacterDrawInfo::FindMesh(std::string_view mesh_name) const {
    for (const Mesh& mesh : model.meshes)
        if (mesh.mesh_name == GetAssetNameMesh(mesh_name)) return &mesh;
    return nullptr;
}

}  // namespace Ovra::ModelLib

DESCRIBE(Ovra::ModelLib::CharacterDrawInfo, FIELDS(date, kind, model))
DESCRIBE(Ovra::ModelLib::CharacterDrawInfo::Model, FIELDS(meshes))
DESCRIBE(Ovra::ModelLib::CharacterDrawInfo::Mesh, FIELDS(mesh_name, sub_meshes))
DESCRIBE(Ovra::ModelLib::CharacterDrawInfo::SubMesh, FIELDS(material_name, category_str))
