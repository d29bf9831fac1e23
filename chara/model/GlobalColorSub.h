// The materials of one object (a stage, room or prop) that follow the scene's colour. It finds these materials once, copies them if
// necessary, and sets their colours whenever GlobalColorCtrl asks.
#pragma once
#include <unordered_map>
#include <vector>

#include "engine/draw/Material.h"

class SceneObject;
class Shape;

namespace Ovra {

class GlobalColorSub {
public:
    // isCtrl: StageMgr sets the colours of its transparent parts.
    GlobalColorSub(SceneObject& topobj, bool isCtrl, bool copyMaterialForce);
    GlobalColorSub(const GlobalColorSub&) = delete;
    ~GlobalColorSub();  // restores the materials' original colours, as other objects may use the same materials

    const Ref<SceneObject>& Top() const { return topobj_; }
    void ApplyColor();

private:
    struct MatCol {
        Ref<Material> mat;
        Color col;  // its original colour
        NameId cid;
    };

    static bool isIrogae(const Material& smat);
    Asset<Material> getMaterial(Shape& ren, Material& smat, bool isVj, bool isMB);
    bool Decide(Shape& ren, Asset<Material>& slot);

    int id_ = 0, nNewMat_ = 0;
    bool isCtrl_, copyMaterialForce_;
    Ref<SceneObject> topobj_;
    std::vector<MatCol> matcols_;
    std::unordered_map<const Material*, Asset<Material>> smat2mat_;  // the material that replaces each original; it may be the same
};

}  // namespace Ovra
