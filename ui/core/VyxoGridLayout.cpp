/*
 * Keeps a set of cloned elements in step with a blueprint and places them in the host's area.
 * RefreshElement hands the parent and blueprint to the clone manager, lets it refresh, then calls
 * Layout, which computes positions from the blueprint's size, pivot and anchors and finally raises
 * RefreshEvent. Handlers therefore see elements that are already placed.
 */
#include "ui/core/VyxoGridLayout.h"

#include "ui/core/VyxoGUI.h"

namespace Vyxo::CustomGUI {

SceneObject* VyxoGridLayout::GetElement(int iElementIndex) const {
    const ObjectList& elements = mCloneManager.GetElementList();
    return iElementIndex >= 0 && iElementIndex < int(elements.size()) ? elements[size_t(iElementIndex)].Get() : nullptr;
}

void VyxoGridLayout::RefreshElement(bool iForceReset) {
    mCloneManager.SetParentObject(ElementLayoutObject);
    if (iForceReset || !mCloneManager.IsCompareCloneBlueprint(GridElementObject)) mCloneManager.SetCloneBlueprint(GridElementObject);
    if (mCloneManager.Refresh()) {
        Ref<SceneObject> layout = Host()->Find("Layout");
        for (const Ref<SceneObject>& element : mCloneManager.GetElementList()) element->SetParent(&*layout, false);
    }
    // Without elements, RefreshEvent isn't raised either.
    if (mCloneManager.ElementVal() > 0) Layout();
}

void VyxoGridLayout::Layout() {
    using namespace VyxoEngineSceneObjectUtility;
    mCloneManager.ResetCloneElementRectFrame();
    const VyxoGUI blueprint(GridElementObject.Get());
    const Vector2 size = blueprint.GetSize(), field = VyxoGUI(Host()).GetSize();
    // For an upper-left corner these are 0 and 1: a 100 x 50 blueprint with a centred pivot gets
    // the offset (50, -25).
    const bool isRight = IsRight(ElementCorner), isUpper = IsUpper(ElementCorner);
    // Shifts the elements so that their corners, not their pivots, are at the computed positions.
    const Vector2 offset = size * (blueprint.RTF()->Pivot() - Vector2(isRight, isUpper));
    const ObjectList& elements = mCloneManager.GetElementList();
    const Vector2 spacing = mCloneManager.Spacing;
    // A stretched axis needs no positions, so elements form one column or row. Horizontal is
    // tested first: a blueprint stretched both ways becomes a column.
    if (blueprint.GetHorizontalAnchorType() == HorizontalAnchorType::Stretch)
        ReplaceVerticalSceneObjects(elements, size.y, field.y, spacing.y, offset.y, isUpper, VerticalAlignment);
    else if (blueprint.GetVerticalAnchorType() == VerticalAnchorType::Stretch)
        ReplaceHorizontalSceneObjects(elements, size.x, field.x, spacing.x, offset.x, isRight, HorizontalAlignment);
    else
        ReplaceSceneObjects(elements, size, mCloneManager.ColumnRowElement(), field, spacing, offset, ElementCorner, ElementAxis, VerticalAlignment,
                            HorizontalAlignment);
    RefreshEvent(this);
}

}  // namespace Vyxo::CustomGUI

DESCRIBE(Vyxo::CustomGUI::VyxoGridLayout, FIELDS(GridElementObject, ElementLayoutObject, ElementAxis, ElementCorner, VerticalAlignment,
                                                 HorizontalAlignment, RefreshEvent),
         FIELD_AS(mCloneManager, "CloneManager"))
