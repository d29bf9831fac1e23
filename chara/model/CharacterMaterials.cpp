/*
 * Keeps a figure's materials together with their original colours and writes the current look to
 * them. Create resets the colours and records the original materials; it has to come before
 * registration, because skin, cheek and inherent colours are written only when a material is
 * registered. After that, setters mostly just mark values as changed, and UpdateProperties writes
 * the marked ones, mixed with the scene's values from GlobalColorCtrl, and clears the marks. The
 * stencil value is the exception and is written at once.
 */
#include "chara/model/CharacterMaterials.h"

#include "chara/model/CustomShaderUtility.h"
#include "chara/model/GlobalColorCtrl.h"
#include "chara/model/SoftNormalGen.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SkinnedShape.h"

namespace Ovra::ModelLib {
namespace {

using Live::GlobalColorCtrl;

const NameId id_StencilRef("_Stencil"), id_GlowColor("_GlowColor"), id_Irogae("_Irogae");
const NameId id_Light("_Light"), id_RimLight("_RimLight"), id_RimLightOn("_RimLightOn"), id_RimColor("_RimColor");
const NameId id_ChrColor("_ChrColor"), id_DiffuseColor("_DiffuseColor"), id_SkinTone("_SkinTone"), id_UseReflect("_UseReflect"),
    id_Reflection("_Reflection");
const NameId id_IsReddish("_IsReddish"), id_ReddishColor("_ReddishColor"), id_ReddishIntensity("_ReddishIntensity"), isReddishOn("_ISREDDISH_ON");
const NameId id_Outline("_Outline");
const NameId cids_idol[] = {"_IllumiColor", "_Color", "_TintColor"};  // the first of these properties that a material has receives its colour

constexpr Color Grey = GlobalColorCtrl::Grey;
// Weights for the brightness of a colour. They add up to about 1, so white has a brightness of
// about 1.
constexpr Color rgbLumi{0.298912f, 0.586611f, 0.114478f, 0};
constexpr float refCoeffs[] = {0.4f, 1.8f};  // factors of the reflection at brightness 0 and 1

bool IsSkinName(const std::string& name) { return name.find("_skin_") != name.npos || name.find("_face_") != name.npos; }

}  // namespace

void CharacterMaterials::Create(int chara_index, SceneObject* top_go, const std::string& chara_id, const std::optional<CharacterSoul>& soul,
                                SceneObject* head_go, SceneObject* body_go) {
    this->topGo_ = top_go;
    this->charaIndex_ = chara_index;
    idolColor_ = {false, false, Grey};
    rimLight_ = {false, true, Grey};
    cheek_ = {};
    cheek_.color = {0.667f, 0.5f, 0.5f};
    skinBias_ = Grey;
    inherentColor_ = {0, 0, 0};
    // Each colour that the soul lacks falls back to a default, so a partly filled soul works too.
    if (soul) {
        skinBias_ = GlobalColorCtrl::SkinBias(soul->skinColor.ValueOr(GlobalColorCtrl::defaultLastSkin));
        inherentColor_ = soul->inherentColor.ValueOr(inherentColor_);
        cheek_.color = soul->cheekReddenColor.ValueOr(cheek_.color);
    }
    RecordInAsset(head_go);
    RecordInAsset(body_go);
    if (!is_manage_material_self) return;
    // RecordInAsset asks gcol about top_go, so both calls above come before top_go is removed
    // here. From then on the figure colours itself.
    if (GlobalColorCtrl::gcol) GlobalColorCtrl::gcol->RemoveObj(top_go);
    top_go->GetOrAdd<SoftNormalGen>()->init(chara_index);
}

void CharacterMaterials::SetCharaIndex(int index) {
    charaIndex_ = index;
    // Needs topGo_, so Create must have run.
    if (const auto meshes = topGo_->Get<SoftNormalGen>()) meshes->SetSpotlight(index);
}

void CharacterMaterials::RecordInAsset(SceneObject* model) {
    if (!model) return;
    for (SkinnedShape* shape : model->GetAllBelow<SkinnedShape>())
        for (size_t i = 0; i < shape->Materials().size(); ++i) {
            Asset<Material> material = shape->Materials()[i];
            if (GlobalColorCtrl::gcol)
                if (Material* shared = GlobalColorCtrl::gcol->SharedMaterial(topGo_, material)) material = Asset<Material>(shared);
            inAssetMaterials_.push_back({shape, int(i), std::move(material)});
        }
}

Material* CharacterMaterials::FindInAssetMaterial(const SkinnedShape* rend, int submesh_index) const {
    for (const InAssetMaterial& entry : inAssetMaterials_)
        if (entry.rend == rend && entry.submesh_index == submesh_index) return entry.material;
    return nullptr;
}

// Register a material once and while it still has its original look: colour and reflection are
// read here, and all later tints are calculated from these stored values.
void CharacterMaterials::register_material(Material& mat, bool force_skin) {
    MatCol& entry = matcols_.emplace_back();
    entry.mat = &mat;
    for (NameId id : cids_idol)
        if (!entry.cid && mat.Has(id)) entry.cid = id;
    entry.col = entry.cid ? mat.Color(entry.cid) : Color(1, 1, 1);
    entry.has_inherent_color = mat.Has(id_ChrColor);
    entry.is_outline = mat.Has(id_Outline);
    entry.is_glow = mat.Has(id_GlowColor);
    entry.has_reddish = mat.Has(id_IsReddish) && mat.Has(id_ReddishColor) && mat.Has(id_ReddishIntensity);
    entry.hasLight = mat.Has(id_Light);
    entry.hasRim = mat.Has(id_RimColor);
    entry.isSkin = force_skin || IsSkinName(mat.Name());
    entry.useReflect = mat.Has(id_Reflection) && mat.Int(id_UseReflect) != 0;
    entry.reflection = mat.Float(id_Reflection);

    // Gives the new material the settings that the others have already.
    ApplyInitial(entry);
    // A new material has missed earlier changes, so everything is written whether marked or not.
    ApplyColor(entry, true);
    if (entry.is_outline) SetOutlineProperty(mat);
}

void CharacterMaterials::ApplyInitial(const MatCol& entry) const {
    Material& mat = *entry.mat;
    const Color& own = inherentColor_;
    // The shader property takes the complement: a channel of 0.2 is written as 0.8, and the
    // default black as white.
    if (entry.has_inherent_color) mat.SetColor(id_ChrColor, {1 - own.r, 1 - own.g, 1 - own.b, 1 - own.a});
    if (entry.has_reddish) mat.SetColor(id_ReddishColor, cheek_.color);
    if (!entry.isSkin) mat.SetColor(id_SkinTone, skinBias_ * 2);  // for the outline's material, which tints the outline of skin with it
    mat.SetFloat(id_StencilRef, float(stencilRef_.value()));
}

// An idol's own colour, if set, replaces the scene's.
Color CharacterMaterials::SeenColor() const {
    if (idolColor_.is_enable) return idolColor_.color;
    return GlobalColorCtrl::gcol ? GlobalColorCtrl::gcol->_lumethColor.value() : Grey;
}

void CharacterMaterials::ApplyColor(const MatCol& entry, bool isNew) const {
    if (!entry.mat) return;
    Material& mat = *entry.mat;
    GlobalColorCtrl* scene = GlobalColorCtrl::gcol;

    if (entry.has_reddish) {
        if (isNew || cheek_.is_enable_dirty) CustomShaderUtility::SetMaterialToggle(mat, id_IsReddish, isReddishOn, cheek_.is_enable);
        if (isNew || cheek_.is_dirty) mat.SetFloat(id_ReddishIntensity, cheek_.intensity);
    }
    const GlobalColorCtrl::IdolOverrideColor diffuse = scene ? scene->GetIdolOverrideColor() : GlobalColorCtrl::IdolOverrideColor{false};
    if (isNew || diffuse.is_dirty) mat.SetColor(id_DiffuseColor, diffuse.is_enable ? diffuse.color : Color(1, 1, 1));

    // A change of the scene's colour matters only while the idol's own is off, since SeenColor
    // ignores the scene otherwise.
    if (isNew || idolColor_.is_dirty || (!idolColor_.is_enable && scene && scene->_lumethColor.isDirty)) {
        // The factor 4 makes 0.5 neutral for both the seen colour and the skin: 0.5 * 0.5 * 4 = 1
        // keeps the original colour. Starting from entry.col each time prevents tints from piling
        // up.
        const Color skin = entry.isSkin ? skinBias_ : Grey, shown = entry.col * SeenColor() * skin * 4;
        // Alpha stays the original one, so tinting does not change transparency.
        if (entry.cid) mat.SetColor(entry.cid, {shown.r, shown.g, shown.b, entry.col.a});
        if (entry.useReflect) {
            // Dims reflections along with the figure: black gives the factor 0.4, brightness 0.5
            // gives 1.1 and white about 1.8.
            const float bright = shown.r * rgbLumi.r + shown.g * rgbLumi.g + shown.b * rgbLumi.b;
            mat.SetFloat(id_Reflection, entry.reflection * Maths::Lerp(refCoeffs[0], refCoeffs[1], bright));
        }
    }

    if (isNew || (scene && scene->GetIdolLightVector().is_dirty)) {
        const Vector4 light = GlobalColorCtrl::IdolLight();
        if (entry.hasLight) mat.SetVector(id_Light, light);
        if (entry.hasRim) mat.SetVector(id_RimLight, light);
    }
    if (entry.hasRim && (isNew || rimLight_.is_dirty)) {
        mat.SetInt(id_RimLightOn, rimLight_.is_enable);
        mat.SetColor(id_RimColor, rimLight_.color);
    }
}

void CharacterMaterials::SetCheekReddenEnable(bool is_enable) {
    // Without a real change no mark is set, which spares the materials a needless toggle.
    if (is_enable == cheek_.is_enable) return;
    cheek_.is_enable = is_enable;
    cheek_.is_enable_dirty = true;
}

void CharacterMaterials::SetCheekReddenIntensity(float intensity) {
    cheek_.intensity = intensity;
    cheek_.is_dirty = true;
}

void CharacterMaterials::SetStencilRef(int ref) {
    // Stored as well, so that materials registered later receive the same value in ApplyInitial.
    stencilRef_ = ref;
    for (const MatCol& entry : matcols_)
        if (entry.mat) entry.mat->SetFloat(id_StencilRef, float(ref));
}

void CharacterMaterials::UpdateProperties() {
    if (!is_manage_material_self) return;
    for (const MatCol& entry : matcols_) ApplyColor(entry, false);
    ApplyOutline();
    // The spotlight's colour goes to the manager under the figure's index, not into her materials.
    if (spotlightColor_.isDirty)
        if (const auto manager = CharacterManager::Instance()) manager->SetSpotlightColor(charaIndex_, spotlightColor_.value());
    // Clear the marks only after the loop; otherwise materials further down the list would miss
    // the change. The scene's own marks are only read here.
    idolColor_.is_dirty = rimLight_.is_dirty = cheek_.is_dirty = cheek_.is_enable_dirty = false;
    spotlightColor_.Reset();
    outlineWidth_.Reset();
}

// The outline's width is the figure's own; how it depends on distance and angle of view is set for the scene.
void CharacterMaterials::SetOutlineProperty(Material& material) const {
    GlobalColorCtrl::SetOutline(material, outlineWidth_.value());
    material.SetFloat(id_StencilRef, float(stencilRef_.value()));
}

void CharacterMaterials::ApplyOutline() {
    const Vector2 view = GlobalColorCtrl::OutlineView();
    // The view settings are compared with the last ones used, so outlines are rewritten only when
    // width or view has changed.
    if (!outlineWidth_.isDirty && view == outlineView_) return;
    outlineView_ = view;
    for (const MatCol& entry : matcols_)
        if (entry.is_outline && entry.mat) SetOutlineProperty(*entry.mat);
}

void CharacterMaterials::ReplaceGlowShader(bool bloomOn) {
    constexpr const char* NoOutline = "_NoOutline";  // suffix of shaders without an outline: CharacterDrawer draws it separately
    // Keeps the suffix while switching: with bloom off, a shader ending in "_NoOutline" becomes
    // "Custom/Chr_GlowLW_NoOutline".
    for (const MatCol& entry : matcols_)
        if (entry.is_glow && entry.mat)
            CustomShaderUtility::attachLocalShader(
                *entry.mat, std::string("Custom/Chr_Glow") + (bloomOn ? "" : "LW") + (entry.mat->ShaderName().ends_with(NoOutline) ? NoOutline : ""));
}

bool CharacterMaterials::isIrogae(const Material& smat) {
    // The suffix "_Const" rules a material out whatever its property says. Without the suffix, a
    // material lacking the property counts as following.
    return !smat.Name().ends_with("_Const") && (!smat.Has(id_Irogae) || smat.Int(id_Irogae) != 0);
}

}  // namespace Ovra::ModelLib

DESCRIBE(Ovra::ModelLib::CharacterMaterials)
