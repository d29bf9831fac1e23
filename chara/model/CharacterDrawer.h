// Draws one 3D figure in place of the engine: it adds the figure's parts, in the right order, to the lists that the character
// manager attaches to cameras: opaque parts, transparent ones, and the outline of all.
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
        std::vector<SubMesh> sub_meshes;  // the model's parts, with room for the outline and a merged part
        Asset<Mesh> in_asset_mesh;        // the shape draws a copy
        int asset_sub_mesh_count = 0;
        int sub_mesh_index_outline = -1, sub_mesh_index_merged = -1;
        std::vector<Vector4> tangents_org;  // while they are taken away
        BonesPerVertex require_skin_quality = BonesPerVertex::Four;

        std::vector<int> PartsOf(SubMeshCategory category) const;  // without added parts
    };

    // ---- creation; the second form is for lives and asks the manager for the idol's physique ----

    Routine CreateAsync(int chara_index, Ref<SceneObject> root_go, std::string chara_id, std::optional<CharacterSoul> soul,
                        Ref<SceneObject> head_go, Ref<SceneObject> body_go, std::shared_ptr<BoneLib::JointBodyHead> joint_body_head,
                        CharacterDrawInfo draw_info_head, CharacterDrawInfo draw_info_body);
    Routine CreateAsync(int chara_index, Ref<SceneObject> root_go, std::string chara_id, Ref<SceneObject> head_go,
                        Ref<SceneObject> body_go, std::shared_ptr<BoneLib::JointBodyHead> joint_body_head,
                        CharacterDrawInfo draw_info_head, CharacterDrawInfo draw_info_body);

    void SetCharaIndex(int index);  // for a dancer who gets another position in the next live

    // ---- drawing, for the manager ----

    void CreateDrawCommands(Commands& command_buffer, bool is_transparent) const;
    void CreateDrawCommands_OutlineOnly(Commands& command_buffer) const;
    int camera_index = 0;  // the manager's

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

    // Merge parts to save draw calls on slow devices: both eyes, skin and cloth.
    void OptimizeHead();
    void DeOptimizeHead();
    bool IsOptimizedHead() const { return isHeadOptimized_; }
    void OptimizeBody();
    void DeOptimizeBody();
    bool IsOptimizedBody() const { return isBodyOptimized_; }

    // ---- colours: set by the figure's materials, or by the scene's colour controller ----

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
    static constexpr int AddedParts = 3;  // places for the outline and merged parts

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
    std::vector<RendererAndMaterials> renmats_;  // those of the head first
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
    // How far back the outline is drawn, for other vertices, cloth, and the face. Empty without an outline.
    std::vector<float> zShiftMinArray_, zShiftMaxArray_;
};

}  // namespace ModelLib
}  // namespace Ovra
