// Fills an object with as many copies of a blueprint as fit into it in columns and rows.
#pragma once
#include "ui/core/Values.h"
#include "ui/core/VyxoEngineSceneObjectUtility.h"

namespace Vyxo {

class VyxoCloneSceneObjectManager {
public:
    RECORD(VyxoCloneSceneObjectManager)
    static constexpr int MaxPlacementVal = 256;

    // Index 0 and x are for columns, 1 and y for rows.
    Vector2 Spacing;
    std::array<Flag, 2> LimitColumnRowElementFlg;
    IntVector2 LimitColumnRowElement;
    bool LimitElementFlg = false;
    int LimitElemen = -1;
    std::array<Flag, 2> ExcessColumnRowElementFlg;
    IntVector2 ExcessColumnRowElement;  // columns and rows in addition to those that fit
    void ApplyParameter();              // raises limits and excess that are too small

    void SetParentObject(SceneObject* iParentObject);
    void SetCloneBlueprint(SceneObject* iCloneBlueprint);
    bool IsCompareCloneBlueprint(const SceneObject* iCloneBlueprint) const { return cloneBlueprint_ == iCloneBlueprint; }
    void Reset();

    bool Refresh();  // if columns, rows or number have changed or a copy is missing, makes all copies again and returns true
    IntVector2 GetWithinRangeElementVal() const;
    // Gives the copies the blueprint's position, size, rotation and scale again.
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
