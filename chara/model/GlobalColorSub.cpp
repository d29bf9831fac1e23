/*
 * Makes the materials of one registered object follow the colours in GlobalColorCtrl.
 * InitializeAsync loads the idol's own colours, then lets Decide sort each material of each shape:
 * getMaterial copies it where needed, and create_MatCol records its original colour. ApplyColor
 * later computes from these records, so repeated calls don't add up. ApplyColor, ApplyOutline and
 * getMaterial dereference gcol and need an active controller, while destroy() restores the
 * recorded colours without one.
 */
#include "chara/model/GlobalColorSub.h"

#include <algorithm>

#include "chara/model/CharacterSoul.h"
#include "chara/model/CustomShaderUtility.h"
#include "chara/model/GlobalColorCtrl.h"
#include "chara/model/OutlineCtrl.h"
#include "chara/model/SoftNormalGen.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stopwatch.h"
#include "engine/draw/Shape.h"

namespace Ovra {

using Live::GlobalColorCtrl;

namespace {

const NameId id_Outline("_Outline"), id_StencilOp("_StencilOp"), id_IllumiColor("_IllumiColor"), id_Color("_Color"), id_TintColor("_TintColor"),
    id_Irogae("_Irogae"), id_AutoIrogae("_AutoIrogae"), id_Light("_Light"), id_RimLight("_RimLight"), id_RimLightOn("_RimLightOn"),
    id_RimColor("_RimColor"), id_ChrColor("_ChrColor"), id_ReddishColor("_ReddishColor"), id_IsReddish("_IsReddish"),
    id_DiffuseColor("_DiffuseColor"), id_SkinTone("_SkinTone"), id_AnimMethod("_AnimMethod"), IsReddishOn("_ISREDDISH_ON");

constexpr int64_t ColorSliceTicks = Stopwatch::Frequency / 100;
constexpr int OpaqueQueue = 2500;  // the highest queue of opaque materials
constexpr int LitStencil = 2;      // the value of _StencilOp for parts that bloom

int nextId = 0;

bool Has(const std::string& text, std::string_view part) { return text.find(part) != std::string::npos; }
bool IsFaceName(const std::string& name) { return Has(name, "_face_"); }

}  // namespace

GlobalColorSub::GlobalColorSub(SceneObject* topobj, int idolInx, const std::string& idolID, bool copyMaterialForce) {
    // Runs the same routine without waiting for frames, so the object is fully registered when the
    // constructor returns.
    InitializeAsync(topobj, idolInx, idolID, copyMaterialForce).RunToEnd();
}

// ---- which materials follow the colours ----

NameId GlobalColorSub::getColorID(const Material& smat) const {
    // The order sets the priority: idols prefer _IllumiColor, then _Color comes before _TintColor.
    // The empty id means that the material has no colour to follow.
    if (IsIdol() && smat.Has(id_IllumiColor)) return id_IllumiColor;
    return smat.Has(id_Color) ? id_Color : smat.Has(id_TintColor) ? id_TintColor : NameId();
}

bool GlobalColorSub::isIrogae(const Material& smat) {
    // Either of these signs excludes a material. Otherwise it follows the colours unless it has
    // _Irogae and that is 0.
    if (smat.Name().ends_with("_Const") || smat.Int(id_AutoIrogae) != 0) return false;
    return !smat.Has(id_Irogae) || smat.Int(id_Irogae) != 0;
}

GlobalColorSub::Taken GlobalColorSub::getMaterial(Shape& ren, Material& smat, bool isVj, bool isMB) {
    // Shapes that share a material also share its copy, so one material is copied, queued and
    // listed once per object.
    if (const auto known = smat2mat_.find(&smat); known != smat2mat_.end()) return {known->second, known->second.Get() != &smat};
    GlobalColorCtrl& gcol = *GlobalColorCtrl::gcol;
    Asset<Material> mat(&smat);
    if (isVj && gcol.LED_Screen_mat) {
        // The first screen's copy is kept in the controller, so later screens reuse it, even those
        // of other registered objects.
        mat = Asset<Material>(gcol.LED_Screen_mat.Get());
    } else if (copyMaterialForce_ || isVj || isMB) {
        mat = smat.Copy();
        // The id of this object and a running number make the name unique. The original name stays
        // at the front, so searches for "_skin_" or "_face_" still match, but tests of the name's
        // end must use the original.
        mat->SetName(smat.Name() + "(Glb" + std::to_string(id_) + ":" + std::to_string(nNewMat_++) + ")");
        newMats_.push_back(mat);
        if (isVj) gcol.LED_Screen_obj = ren.Host(), gcol.LED_Screen_mat = mat.Get();
    }
    GlobalColorCtrl::setRenderQueue(ren.Host()->Name(), *mat);
    if (Has(mat->ShaderName(), "CyaMoveBB")) gcol.cyaMats.emplace_back(mat.Get());
    smat2mat_[&smat] = mat;
    // The way back from the material in use to its original, also entered when nothing was copied;
    // GlobalColorCtrl::SharedMaterial reads it.
    mat2smat_[mat.Get()] = Asset<Material>(&smat);
    if (IsIdol()) chk_add_Outline(*mat);
    return {mat, mat.Get() != &smat};
}

void GlobalColorSub::chk_add_Outline(Material& mat) {
    if (mat.Has(id_Outline)) outlineMats_.emplace_back(&mat);
}

void GlobalColorSub::create_MatCol(Material& mat, NameId cid) {
    // The colour must be read before any tint is written, because ApplyColor multiplies it and
    // destroy() restores it.
    MatCol entry{&mat, mat.Color(cid), cid};
    if (IsIdol()) {
        entry.hasLight = mat.Has(id_Light);
        entry.hasRim = mat.Has(id_RimColor);
        entry.isSkin = Has(mat.Name(), "_skin_") || IsFaceName(mat.Name());
        entry.isFace = mat.Has(id_IsReddish) && IsFaceName(mat.Name());
        entry.isReddish0 = entry.isReddishCur = entry.isFace && mat.Int(id_IsReddish) != 0;
        if (!entry.isSkin) mat.SetColor(id_SkinTone, skinBias_ * 2);  // the outline material tints the outlines of skin with this colour
    }
    // A material met again through another shape replaces its entry, so there is at most one per
    // material.
    destroyMatCol(mat);
    matcols_.push_back(entry);
}

void GlobalColorSub::createMatCol(Material& mat) {
    if (const NameId cid = getColorID(mat); cid != 0) create_MatCol(mat, cid);
    chk_add_Outline(mat);
}

void GlobalColorSub::destroyMatCol(Material& mat) {
    std::erase_if(matcols_, [&](const MatCol& entry) { return entry.mat == &mat; });
}

// Replaces the material in `slot` if it needs a copy, and registers it if it follows the scene's colours or blooms. True if replaced.
bool GlobalColorSub::Decide(Shape& ren, Asset<Material>& slot) {
    if (!slot) return false;
    Material& smat = *slot;
    const std::string& shader = smat.ShaderName();
    if (IsIdol() && shader.ends_with("_LightMap")) return false;  // the light of her spotlight on the floor
    const NameId cid = getColorID(smat);
    const bool isVj = Has(ren.Host()->Name(), "monitor_vj"), isMB = shader == "Custom/Bg_MirrorBall", isShadow = shader.ends_with("_Shadow");
    // On stage control objects, parts drawn after the opaque ones don't follow the scene's
    // colours, yet they still pass through getMaterial.
    const bool isCtrlTrans = isCtrl_ && smat.Queue() > OpaqueQueue;
    const bool irogae = !isShadow && cid != 0 && isIrogae(smat) && !isCtrlTrans;
    // Checked only for materials that don't follow the colours, so a material is never in both
    // matcols_ and litMats_.
    const bool hasLit = !irogae && !smat.Name().starts_with("Cya") && smat.Has(id_StencilOp) && smat.Int(id_StencilOp) == LitStencil;
    // Stage control objects take only materials with a special role; others take everything but
    // shadows, so that forced copies and render queues reach plain materials, too.
    const bool isTaken = irogae || hasLit || isVj || isMB || smat.Has(id_AnimMethod) || (!isCtrl_ && !isShadow);
    if (!isTaken && !isCtrlTrans) return false;
    const Taken taken = getMaterial(ren, smat, isVj, isMB);
    // StageMgr sets the colours of transparent parts that it controls.
    if (isCtrlTrans && taken.isOther && taken.mat->Int(id_Irogae) != 0) taken.mat->SetInt(id_Irogae, 0);
    if (irogae) create_MatCol(*taken.mat, cid);
    else if (hasLit) litMats_.emplace_back(taken.mat.Get());
    slot = taken.mat;
    return taken.isOther;
}

void GlobalColorSub::TakeSoul(const std::string& idolID) {
    const auto characters = CharacterManager::Instance();
    // Without an idol's data, the defaults that InitializeAsync set before this call remain in
    // force.
    if (!IsIdol() || idolID.empty() || !characters || !characters->IsInitialSetupDone()) return;
    const CharacterSoul soul = characters->GetSoul(idolID);
    lastSkinCol_ = soul.skinColor.ValueOr(lastSkinCol_);
    // Needs the skin colour from the line above, and has to run before materials are recorded,
    // since create_MatCol uses the bias.
    calcSkinBias();
    if (soul.inherentColor.isValid) {
        const Color& own = soul.inherentColor.value();
        // The shader gets the complement: (0.9, 0.2, 0.4) becomes (0.1, 0.8, 0.6).
        xIdolCol_ = {1 - own.r, 1 - own.g, 1 - own.b, 1 - own.a};
    }
    validReddish_ = soul.cheekReddenColor.isValid;
    reddishCol_ = soul.cheekReddenColor.ValueOr(reddishCol_);
}

Routine GlobalColorSub::InitializeAsync(Ref<SceneObject> top, int idolInx, std::string idolID, bool copyMaterialForce) {
    topobj_ = top;
    this->idolInx_ = idolInx;
    this->copyMaterialForce_ = copyMaterialForce;
    isCtrl_ = idolInx == GlobalColorCtrl::StageControl;
    id_ = nextId++;
    lastSkinCol_ = GlobalColorCtrl::defaultLastSkin;
    skinBias_ = GlobalColorCtrl::Grey;
    xIdolCol_ = {0, 0, 0};
    reddishCol_ = GlobalColorCtrl::defaultReddish;
    TakeSoul(idolID);

    std::vector<Ref<Shape>> rens;
    // Held as Refs, since shapes can disappear while the routine waits for a frame.
    for (Shape* ren : topobj_->GetAllBelow<Shape>()) rens.emplace_back(ren);
    Stopwatch slice;
    slice.Restart();
    for (const Ref<Shape>& ren : rens) {
        if (!ren || !GlobalColorCtrl::gcol) continue;
        // Decide works on a copy of the list, which is written back once per shape, and only if a
        // material was replaced.
        std::vector<Asset<Material>> mats = ren->Materials();
        bool isChanged = false;
        for (size_t i = mats.size(); i-- > 0;) {
            // Tested for every material, because the wait at the end of the previous pass may have
            // outlived the shape or the controller.
            if (!ren || !GlobalColorCtrl::gcol) break;
            isChanged |= Decide(*ren, mats[i]);
            if (slice.ElapsedTicks() <= ColorSliceTicks) continue;
            // Pauses after about a hundredth of a second of work, even in the middle of a shape's
            // materials. The watch restarts afterwards, so the wait itself isn't counted.
            co_await NextFrame();
            slice.Restart();
        }
        if (isChanged && ren) ren->SetMaterials(std::move(mats));
    }
    if (!topobj_ || !GlobalColorCtrl::gcol) co_return;
    if (IsIdol()) {
        auto* normals = topobj_->GetOrAdd<SoftNormalGen>();
        if (OutlineCtrl::octrl) OutlineCtrl::octrl->Setup(topobj_->GetAllBelow<Shape>());
        normals->init(idolInx);
    }
    // Gives the object the current colours now, without a request to the controller.
    ApplyColor();
    ApplyOutline();
}

// ---- writing the colours ----

void GlobalColorSub::calcSkinBias() {
    if (IsIdol()) skinBias_ = GlobalColorCtrl::SkinBias(lastSkinCol_);
}

void GlobalColorSub::ColorIdol(MatCol& entry, Color& skin) const {
    Material& mat = *entry.mat;
    // Reddened cheeks need both a face material that had them switched on originally and an idol
    // with a colour for them. The property and keyword are written only when the state changes.
    const bool reddish = entry.isReddish0 && validReddish_;
    if (entry.isFace && reddish != entry.isReddishCur) {
        CustomShaderUtility::SetMaterialToggle(mat, id_IsReddish, IsReddishOn, reddish);
        entry.isReddishCur = reddish;
    }
    if (mat.Has(id_ChrColor)) mat.SetColor(id_ChrColor, xIdolCol_);
    if (entry.isSkin) skin = skinBias_;
    if (entry.isFace) mat.SetColor(id_ReddishColor, reddishCol_);
    const auto& light = GlobalColorCtrl::gcol->GetIdolOverrideColor();
    if (light.is_enable && mat.Has(id_DiffuseColor)) mat.SetColor(id_DiffuseColor, light.color);
}

void GlobalColorSub::ApplyColor() {
    GlobalColorCtrl& gcol = *GlobalColorCtrl::gcol;
    // Negative indices of objects that aren't idols become 0, and larger ones wrap around: 7 gives
    // slot 2.
    const size_t slot = size_t(std::max(idolInx_, 0)) % GlobalColorCtrl::Slots;
    // Outside lives, idols use the scene's colour like other objects, unless useIdolColors is set.
    const bool hasOwn = IsIdol() && (gcol.IsLiveScene() || gcol.useIdolColors);
    const Color base = hasOwn ? gcol.idolColors[slot] : gcol.lumethColor;
    const Color rim = IsIdol() ? gcol.idolRimColors[slot] : Color(0, 0, 0);
    const Vector4 light = GlobalColorCtrl::IdolLight();

    for (size_t i = matcols_.size(); i-- > 0;) {
        MatCol& entry = matcols_[i];
        if (!entry.mat) continue;
        Material& mat = *entry.mat;
        Color skin = GlobalColorCtrl::Grey;
        if (IsIdol()) ColorIdol(entry, skin);
        // The factor 4 makes two Greys neutral: 0.8 * 0.5 * 0.5 * 4 = 0.8. With a base of 0.25,
        // the result is 0.4.
        Color color = entry.col * base * skin * 4;
        // The transparency always comes from the original colour, not from the product.
        color.a = entry.col.a;
        mat.SetColor(entry.cid, color);
        if (entry.hasLight) mat.SetVector(id_Light, light);
        if (!entry.hasRim) continue;
        mat.SetVector(id_RimLight, light);
        mat.SetInt(id_RimLightOn, gcol.idolRimFlags[slot]);
        mat.SetColor(id_RimColor, rim);
    }
    for (const Ref<Material>& mat : litMats_)
        if (mat) mat->SetInt(id_StencilOp, lightBloom_ ? LitStencil : 0);
}

void GlobalColorSub::ApplyOutline() {
    if (!IsIdol()) return;
    for (const Ref<Material>& mat : outlineMats_)
        if (mat) GlobalColorCtrl::SetOutline(*mat, GlobalColorCtrl::gcol->_Outline);
}

void GlobalColorSub::destroy() {
    // Materials that weren't copied are the originals themselves and would keep the tint. The
    // colours must be restored before matcols_, which holds them, is cleared.
    for (const MatCol& entry : matcols_)
        if (entry.mat) entry.mat->SetColor(entry.cid, entry.col);
    smat2mat_.clear();
    mat2smat_.clear();
    matcols_.clear();
    litMats_.clear();
    outlineMats_.clear();
    newMats_.clear();
}

}  // namespace Ovra
