// Fills an object with as many copies of a blueprint as fit into it side by side.
#pragma once
#include "ui/core/Values.h"
#include "ui/core/VyxoEngineSceneObjectUtility.h"

namespace Vyxo {

class VyxoCloneSceneObjectManager {
public:
    RECORD(VyxoCloneSceneObjectManager)
    static constexpr int MaxPlacementVal = 256;

    // The flags of columns come first, then those of rows.
    Vector2 Spacing;
    std::array<Flag, 2> LimitColumnRowElementFlg;
    IntVector2 LimitColumnRowElement;
    bool LimitElementFlg = false;
    int LimitElemen = -1;
    std::array<Flag, 2> ExcessColumnRowElementFlg;
    IntVector2 ExcessColumnRowElement;  // beside those that fit
    void ApplyParameter();              // brings limits and excess into their ranges

    void SetParentObject(SceneObject* iParentObject);
    void SetCloneBlueprint(SceneObject* iCloneBlueprint);
    bool IsCompareCloneBlueprint(const SceneObject* iCloneBlueprint) const { return cloneBlueprint_ == iCloneBlueprint; }
    void Reset();

    bool Refresh();  // makes new copies when their number has changed, and then answers true
    IntVector2 GetWithinRangeElementVal() const;
    // Back to the blueprint's place, size, rotation and scale.
    void ResetCloneElementRectFrame() const;

    const ObjectList& GetElementList() const { return cloneSceneObjectList_; }  // Element0, Element1, ...
    int ElementVal() const { return int(cloneSceneObjectList_.size()); }
    IntVector2 ColumnRowElement() const { return columnRowElement_; }
    int Column() const { return columnRowElement_.x; }
    int Row() const { return columnRowElement_.y; }

private:
    void Clear();

    IntVector2 columnRowElement_;
    Ref<SceneObject> cloneBlueprint_, parentObject_;
    ObjectList cloneSceneObjectList_;
};

}  // namespace Vyxo
