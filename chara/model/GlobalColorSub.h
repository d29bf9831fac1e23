// The materials of one object (a stage, room, prop or idol) that follow the scene's colours. It finds these materials once,
// copies them if necessary, and sets their colours whenever GlobalColorCtrl asks.
#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/Routine.h"
#include "engine/draw/Material.h"

class SceneObject;
class Shape;

namespace Ovra {

class GlobalColorSub {
public:
    GlobalColorSub() = default;
    GlobalColorSub(SceneObject* topobj, int idolInx, const std::string& idolID, bool copyMaterialForce);
    GlobalColorSub(const GlobalColorSub&) = delete;
    ~GlobalColorSub() { destroy(); }

    Routine InitializeAsync(Ref<SceneObject> topobj, int idolInx, std::string idolID, bool copyMaterialForce);

    const Ref<SceneObject>& Top() const { return topobj_; }
    bool IsIdol() const { return idolInx_ >= 0; }
    const std::unordered_map<const Material*, Asset<Material>>& Mat2Smat() const { return mat2smat_; }

    void ApplyColor();
    void ApplyOutline();
    void calcSkinBias();
    void createMatCol(Material& mat);
    void destroyMatCol(Material& mat);
    void destroy();  // restores the materials' original colours, as other objects may use the same materials

private:
    struct MatCol {
        Ref<Material> mat;
        Color col;  // its original colour
        NameId cid;
        bool hasLight = false, hasRim = false, isSkin = false, isFace = false, isReddish0 = false, isReddishCur = false;
    };
    struct Taken {
        Asset<Material> mat;
        bool isOther;  // `mat` isn't the given material
    };

    NameId getColorID(const Material& smat) const;
    static bool isIrogae(const Material& smat);
    Taken getMaterial(Shape& ren, Material& smat, bool isVj, bool isMB);
    bool Decide(Shape& ren, Asset<Material>& slot);
    void create_MatCol(Material& mat, NameId cid);
    void chk_add_Outline(Material& mat);
    void TakeSoul(const std::string& idolID);
    void ColorIdol(MatCol& entry, Color& skin) const;

    int id_ = 0, idolInx_ = -1, nNewMat_ = 0;
    bool isCtrl_ = false, copyMaterialForce_ = false, validReddish_ = false, lightBloom_ = true;
    Color lastSkinCol_, skinBias_, xIdolCol_, reddishCol_;
    Ref<SceneObject> topobj_;
    std::vector<MatCol> matcols_;
    std::vector<Ref<Material>> litMats_, outlineMats_;
    std::unordered_map<const Material*, Asset<Material>> smat2mat_, mat2smat_;
    std::vector<Asset<Material>> newMats_;
};

}  // namespace Ovra
