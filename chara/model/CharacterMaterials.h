// The materials of one figure and their colours: the scene's colour, skin, cheeks and rim light. Most setters only store
// values; UpdateProperties writes them to the materials at the end of the frame.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "chara/model/CharacterSoul.h"
#include "chara/model/PassiveProperty.h"
#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"

class SkinnedShape;

namespace Ovra::ModelLib {

class CharacterMaterials : public SceneBehaviour {
    COMPONENT(CharacterMaterials, SceneBehaviour)
public:
    struct IdolColor {
        bool is_dirty = false, is_enable = false;
        Color color;
    };
    using RimLight = IdolColor;

    // true: figures set their colours themselves; false: GlobalColorCtrl does
    static inline bool is_manage_material_self = true;
    static constexpr const char* s_tex_prop_names[] = {"_MainTex", "_SubTex", "_BumpMap", "_Cube", "_Cube2D"};
    static constexpr float DefaultOutlineWidth = 0.0008f;

    // Stores the original materials of head and body, and takes the idol's own colours from `soul`.
    void Create(int chara_index, SceneObject* top_go, const std::string& chara_id, const std::optional<CharacterSoul>& soul, SceneObject* head_go,
                SceneObject* body_go);
    void SetCharaIndex(int index);  // selects which of the scene's spotlights is hers
    void RegisterMaterial(Material& mat) { register_material(mat, false); }
    void RegisterMaterialSkin(Material& mat) { register_material(mat, true); }
    void register_material(Material& mat, bool force_skin);
    Material* FindInAssetMaterial(const SkinnedShape* rend, int submesh_index) const;

    void SetIdolColor(bool is_enable, const Color& color) { idolColor_ = {true, is_enable, color}; }
    const IdolColor& GetIdolColor() const { return idolColor_; }
    void SetRimLight(bool is_enable, const Color& color) { rimLight_ = {true, is_enable, color}; }
    const RimLight& GetRimLight() const { return rimLight_; }
    void SetCheekReddenEnable(bool is_enable);
    void SetCheekReddenIntensity(float intensity);
    void SetSpotlightColor(const Color& color) { spotlightColor_ = color; }
    const Color& GetSpotlightColor() const { return spotlightColor_.value(); }
    void SetOutlineWidth(float width) { outlineWidth_ = width; }
    float GetOutlineWidth() const { return outlineWidth_.value(); }
    void SetStencilRef(int ref);  // writes the value to the materials at once

    void UpdateProperties();  // called by CharacterDrawer at the end of a frame
    void SetOutlineProperty(Material& material) const;
    void ReplaceGlowShader(bool bloomOn);  // with bloom on, bloom adds the glow; otherwise the shader does

    static bool isIrogae(const Material& smat);  // whether the material follows the scene's colours

private:
    struct InAssetMaterial {
        Ref<SkinnedShape> rend;
        int submesh_index;
        Asset<Material> material;
    };
    struct MatCol {
        Ref<Material> mat;
        Color col;   // its original colour
        NameId cid;  // the property that receives the colour
        bool has_inherent_color, is_outline, is_glow, has_reddish, hasLight, hasRim, isSkin, useReflect;
        float reflection;
    };
    struct Cheek {
        bool is_dirty = false, is_enable_dirty = false, is_enable = false;
        Color color;
        float intensity = 0;
    };

    void RecordInAsset(SceneObject* model);
    Color SeenColor() const;
    void ApplyInitial(const MatCol& entry) const;
    void ApplyColor(const MatCol& entry, bool isNew) const;  // if isNew, writes all values, otherwise only the changed ones
    void ApplyOutline();

    Ref<SceneObject> topGo_;
    int charaIndex_ = 0;
    IdolColor idolColor_;
    RimLight rimLight_;
    Cheek cheek_;
    PassiveProperty<Color> spotlightColor_{Color(1, 1, 1)};
    Color inherentColor_{0, 0, 0}, skinBias_{0.5f, 0.5f, 0.5f};
    PassiveProperty<float> outlineWidth_{DefaultOutlineWidth};
    PassiveProperty<int> stencilRef_{2};
    std::vector<MatCol> matcols_;
    Vector2 outlineView_;  // the scene's _OutlineZadj and _OutlineFov when the outlines were last updated
    std::vector<InAssetMaterial> inAssetMaterials_;
};

}  // namespace Ovra::ModelLib
