// Draws one 3D figure in place of the engine: it adds the opaque parts, the transparent parts and the outline to the lists of
// draw commands that CharacterManager attaches to cameras.
#pragma once
#include <array>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "chara/model/CharacterDrawInfo.h"
#include "chara/model/CharacterMaterials.h"
#include "engine/draw/SkinnedShape.h"

class Commands;

namespace Ovra {

class EyeTracking;
namespace BoneLib {
class JointBodyHead;
}

namespace ModelLib {

class CharacterDrawer : public SceneBehaviour {
    COMPONENT(CharacterDrawer, SceneBehaviour)
public:
    static constexpr int MaxLOD = 1, MIN_LAYER_STENCIL_REF = 2;
    static constexpr int LateStepOrder = 10000;  // after everything else that changes figures in this frame
    using MergeType = CharacterDrawInfo::MergeType;
    using SubMeshCategory = CharacterDrawInfo::SubMeshCategory;

    struct Range {
        float min, max;
    };
    struct SubMesh {
        Asset<Material> material;
        bool is_visible = true, is_transparent = false, has_outline = false;
        MergeType merge_type = MergeType::NoMerged;
        SubMeshCategory category = SubMeshCategory::Etc;
    };
    struct RendererAndMaterials {
        bool is_head = false;
        Ref<SkinnedShape> renderer;
        std::vector<SubMesh> sub_meshes;  // the model's parts, then spare entries for the outline and a merged part
        Asset<Mesh> in_asset_mesh;        // the original mesh; the shape draws a copy
        int asset_sub_mesh_count = 0;
        int sub_mesh_index_outline = -1, sub_mesh_index_merged = -1;
        std::vector<Vector4> tangents_org;  // keeps the mesh's tangents after RemoveTangents
        BonesPerVertex require_skin_quality = BonesPerVertex::Four;

        std::vector<int> PartsOf(SubMeshCategory category) const;  // indices of the model's parts of that category
    };

    // ---- creation; the second form is for lives and asks CharacterManager for the idol's physique ----

    Routine CreateAsync(int chara_index, Ref<SceneObject> root_go, std::string chara_id, std::optional<CharacterSoul> soul, Ref<SceneObject> head_go,
                        Ref<SceneObject> body_go, std::shared_ptr<BoneLib::JointBodyHead> joint_body_head, CharacterDrawInfo draw_info_head,
                        CharacterDrawInfo draw_info_body);
    Routine CreateAsync(int chara_index, Ref<SceneObject> root_go, std::string chara_id, Ref<SceneObject> head_go, Ref<SceneObject> body_go,
                        std::shared_ptr<BoneLib::JointBodyHead> joint_body_head, CharacterDrawInfo draw_info_head, CharacterDrawInfo draw_info_body);

    void SetCharaIndex(int index);  // call it when a dancer gets another position in the next live

    // ---- drawing, for CharacterManager ----

    void CreateDrawCommands(Commands& command_buffer, bool is_transparent) const;
    void CreateDrawCommands_OutlineOnly(Commands& command_buffer) const;
    int camera_index = 0;  // in CharacterManager's list of cameras

    // ---- switches ----

    void SetVisible(bool is_visible) { isVisibleExternal_ = is_visible; }
    void SetDrawOutline(bool is_draw_outline) { isDrawOutlineExternal_ = is_draw_outline; }
    void SetDrawEntity(bool is_draw_entity) { isDrawEntityExternal_ = is_draw_entity; }
    void SetSubMeshVisibleAll(bool is_visible);
    void SetLODLevel(int level);
    int GetLODLevel() const { return lod_; }
    void SetSkinQuality(BonesPerVertex q);
    void SetLayerId(int id);  // figures of higher layers are drawn over others at any distance
    int GetLayerId() const { return layerId_; }
    static void SetLayerIdToObject(int id, SceneObject* go);
    static int LayerIdToStencilRef(int layerId) { return layerId < 0 ? 0 : layerId + MIN_LAYER_STENCIL_REF; }
    void SetZShiftFace(Range z_shift) { SetZShift(2, z_shift); }
    void SetZShiftOther(Range z_shift) { SetZShift(0, z_shift); }
    void RemoveTangents();
    void RevertTangents();
    bool HasTangents() const { return hasTangents_; }

    // OptimizeHead merges both eyes, OptimizeBody skin and cloth, so that each pair needs one draw call.
    void OptimizeHead();
    void DeOptimizeHead();
    bool IsOptimizedHead() const { return isHeadOptimized_; }
    void OptimizeBody();
    void DeOptimizeBody();
    bool IsOptimizedBody() const { return isBodyOptimized_; }

    // ---- colours: passed to CharacterMaterials, or to the scene's GlobalColorCtrl (see is_manage_material_self) ----

    using IdolColor = CharacterMaterials::IdolColor;
    using RimLight = CharacterMaterials::RimLight;
    void SetIdolColor(bool is_enable, const Color& color);
    void SetIdolColor(const Color& color);
    IdolColor GetIdolColor() const;
    void SetRimLight(bool is_enable, const Color& color);
    void SetRimLightColor(const Color& color);
    void SetRimLightEnable(bool is_enable);
    RimLight GetRimLight() const;
    void SetCheekReddenEnable(bool is_enable);
    void SetCheekReddenIntensity(float intensity);
    void SetSpotlightColor(const Color& color);
    Color GetSpotlightColor() const;
    void SetOutlineWidth(float width);
    float GetOutlineWidth() const;
    void RegisterMaterialToGlobalColorCtrl();

    // ---- look-ups ----

    RendererAndMaterials* FindRendererAndMaterials(std::string_view renderer_name);
    RendererAndMaterials* GetRendererAndMaterials(int index);
    const CharacterDrawInfo& GetDrawInfoHead() const { return drawInfoHead_; }
    const CharacterDrawInfo& GetDrawInfoBody() const { return drawInfoBody_; }
    CharacterMaterials* GetMaterials() const { return materials_; }
    static Shape* FindSpotlightRenderer(SceneObject* root_go);

    void OnLateStep() override;
    void OnDestroyed() override;

private:
    static constexpr int AddedParts = 3;  // number of spare entries in sub_meshes

    void RegisterRenderers(SceneObject* model_go, bool is_head);
    void RegisterSubMesh(RendererAndMaterials& entry, int index);
    void Finish(BoneLib::JointBodyHead* joint);
    void MakeOutlineMaterial();
    void TakeSpotlight();
    Material* InAssetMaterial(bool of_head, SubMeshCategory category) const;
    std::span<RendererAndMaterials> Half(bool is_head);
    Asset<Material> Merge(RendererAndMaterials& entry, std::span<const int> parts, const Asset<Shader>& shader, bool is_skin);
    static bool Unmerge(RendererAndMaterials& entry);
    void SetZShift(int vertexClass, Range range);
    template <class F> void WithController(F&& write) const;

    int layerId_ = -1, charaIndex_ = 0, lod_ = 0;
    std::vector<RendererAndMaterials> renmats_;  // the head's entries come first
    size_t headRenmatCount_ = 0;
    BonesPerVertex quality_ = BonesPerVertex::Four;
    bool isVisibleExternal_ = false, isDrawOutlineExternal_ = false, isDrawEntityExternal_ = false;
    bool hasTangents_ = false, isBodyOptimized_ = false, isHeadOptimized_ = false;
    Ref<SceneObject> rootGo_;
    CharacterDrawInfo drawInfoHead_, drawInfoBody_;
    Ref<EyeTracking> eyeTracking_;
    Asset<Material> outlineOnlyMaterial_;
    std::array<Ref<Material>, 2> eyeMaterialsOptimizeBefore_;
    Ref<CharacterMaterials> materials_;
    // The outline is moved away from the camera by these distances at least and at most, in metres. Entries: other parts, cloth, face.
    std::vector<float> zShiftMinArray_, zShiftMaxArray_;
};

}  // namespace ModelLib
}  // namespace Ovra
