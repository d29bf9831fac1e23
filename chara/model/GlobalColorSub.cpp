#include "chara/model/GlobalColorSub.h"

#include "chara/model/GlobalColorCtrl.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Shape.h"

namespace Ovra {

using Live::GlobalColorCtrl;

namespace {

const NameId id_StencilOp("_StencilOp"), id_Color("_Color"), id_TintColor("_TintColor"), id_Irogae("_Irogae"), id_AutoIrogae("_AutoIrogae"),
    id_AnimMethod("_AnimMethod");

constexpr int OpaqueQueue = 2500;  // the highest queue of opaque materials
constexpr int LitStencil = 2;      // the value of _StencilOp for parts that bloom

int nextId = 0;

bool Has(const std::string& text, std::string_view part) { return text.find(part) != std::string::npos; }

}  // namespace

GlobalColorSub::GlobalColorSub(SceneObject& topobj, bool isCtrl, bool copyMaterialForce)
    : id_(nextId++), isCtrl_(isCtrl), copyMaterialForce_(copyMaterialForce), topobj_(&topobj) {
    for (Shape* ren : topobj.GetAllBelow<Shape>()) {
        std::vector<Asset<Material>> mats = ren->Materials();
        bool isChanged = false;
        for (size_t i = mats.size(); i-- > 0;) isChanged |= Decide(*ren, mats[i]);
        if (isChanged) ren->SetMaterials(std::move(mats));
    }
    ApplyColor();
}

GlobalColorSub::~GlobalColorSub() {
    for (const MatCol& entry : matcols_)
        if (entry.mat) entry.mat->SetColor(entry.cid, entry.col);
}

bool GlobalColorSub::isIrogae(const Material& smat) {
    if (smat.Name().ends_with("_Const") || smat.Int(id_AutoIrogae) != 0) return false;
    return !smat.Has(id_Irogae) || smat.Int(id_Irogae) != 0;
}

// The material that replaces the given one, or that one itself.
Asset<Material> GlobalColorSub::getMaterial(Shape& ren, Material& smat, bool isVj, bool isMB) {
    if (const auto known = smat2mat_.find(&smat); known != smat2mat_.end()) return known->second;
    GlobalColorCtrl& gcol = *GlobalColorCtrl::gcol;
    Asset<Material> mat(&smat);
    if (isVj && gcol.LED_Screen_mat) {
        mat = Asset<Material>(gcol.LED_Screen_mat.Get());
    } else if (copyMaterialForce_ || isVj || isMB) {
        mat = smat.Copy();
        mat->SetName(smat.Name() + "(Glb" + std::to_string(id_) + ":" + std::to_string(nNewMat_++) + ")");
        if (isVj) gcol.LED_Screen_obj = ren.Host(), gcol.LED_Screen_mat = mat.Get();
    }
    GlobalColorCtrl::setRenderQueue(ren.Host()->Name(), *mat);
    if (Has(mat->ShaderName(), "CyaMoveBB")) gcol.cyaMats.emplace_back(mat.Get());
    smat2mat_[&smat] = mat;
    return mat;
}

// Replaces the material in `slot` if it needs a copy, and registers it if it follows the scene's colour. True if replaced.
bool GlobalColorSub::Decide(Shape& ren, Asset<Material>& slot) {
    if (!slot) return false;
    Material& smat = *slot;
    const NameId cid = smat.Has(id_Color) ? id_Color : smat.Has(id_TintColor) ? id_TintColor : NameId();
    const bool isVj = Has(ren.Host()->Name(), "monitor_vj"), isMB = smat.ShaderName() == "Custom/Bg_MirrorBall";
    const bool isShadow = smat.ShaderName().ends_with("_Shadow"), isCtrlTrans = isCtrl_ && smat.Queue() > OpaqueQueue;
    const bool irogae = !isShadow && cid != 0 && isIrogae(smat) && !isCtrlTrans;
    const bool blooms = !smat.Name().starts_with("Cya") && smat.Has(id_StencilOp) && smat.Int(id_StencilOp) == LitStencil;
    if (!irogae && !blooms && !isVj && !isMB && !smat.Has(id_AnimMethod) && (isCtrl_ || isShadow) && !isCtrlTrans) return false;
    const Asset<Material> mat = getMaterial(ren, smat, isVj, isMB);
    const bool isOther = mat.Get() != &smat;
    if (isCtrlTrans && isOther && mat->Int(id_Irogae) != 0) mat->SetInt(id_Irogae, 0);
    if (irogae) {
        std::erase_if(matcols_, [&](const MatCol& entry) { return entry.mat == mat.Get(); });
        matcols_.push_back({mat.Get(), mat->Color(cid), cid});
    }
    slot = mat;
    return isOther;
}

void GlobalColorSub::ApplyColor() {
    const Color& scene = GlobalColorCtrl::gcol->lumethColor;
    for (const MatCol& entry : matcols_) {
        if (!entry.mat) continue;
        Color color = entry.col * scene * 2;  // grey changes nothing
        color.a = entry.col.a;
        entry.mat->SetColor(entry.cid, color);
    }
}

}  // namespace Ovra
