#include "ui/core/VyxoCloneSceneObjectManager.h"

#include "ui/core/VyxoGUI.h"

namespace Vyxo {

void VyxoCloneSceneObjectManager::ApplyParameter() {
    const auto atLeastOne = [](IntVector2 value) { return IntVector2{std::max(value.x, 1), std::max(value.y, 1)}; };
    LimitColumnRowElement = atLeastOne(LimitColumnRowElement);
    ExcessColumnRowElement = atLeastOne(ExcessColumnRowElement);
    LimitElemen = std::max(LimitElemen, 0);
}

void VyxoCloneSceneObjectManager::SetParentObject(SceneObject* iParnetObject) {
    if (mParentObject == iParnetObject) return;
    Clear();
    mParentObject = iParnetObject;
}
void VyxoCloneSceneObjectManager::SetCloneBlueprint(SceneObject* iCloneBlueprint) {
    Clear();
    mCloneBlueprint = iCloneBlueprint;
}
void VyxoCloneSceneObjectManager::Reset() {
    Clear();
    mParentObject = nullptr;
}

// Owners may have moved copies elsewhere; those go, too.
void VyxoCloneSceneObjectManager::Clear() {
    if (mParentObject)
        for (SceneObject* child : mParentObject->Children()) Destroy(child);
    for (const Ref<SceneObject>& clone : mCloneSceneObjectList) Destroy(clone.Get());
    mCloneSceneObjectList.clear();
    mColumnRowElement = {};
}

IntVector2 VyxoCloneSceneObjectManager::GetWithinRangeElementVal() const {
    if (!mCloneBlueprint || !mParentObject) return {};
    const VyxoGUI blueprint(mCloneBlueprint.Get());
    const Vector2 field = mParentObject->place.Rect()->Size() + Spacing, cell = blueprint.GetSize() + Spacing;
    const auto count = [&](float field, float cell, int axis) {
        int fitting = 0;
        if (cell > 0) fitting = int(field / cell) + (ExcessColumnRowElementFlg[axis] ? (axis ? ExcessColumnRowElement.y : ExcessColumnRowElement.x) : 0);
        if (LimitColumnRowElementFlg[axis]) fitting = std::min(fitting, axis ? LimitColumnRowElement.y : LimitColumnRowElement.x);
        return std::max(fitting, 0);
    };
    const bool isWide = blueprint.GetHorizontalAnchorType() == HorizontalAnchorType::Stretch;
    const bool isHigh = blueprint.GetVerticalAnchorType() == VerticalAnchorType::Stretch;
    if (isWide && isHigh) return {};
    return {isWide ? 1 : count(field.x, cell.x, 0), isHigh ? 1 : count(field.y, cell.y, 1)};
}

bool VyxoCloneSceneObjectManager::Refresh() {
    if (!mCloneBlueprint || !mParentObject) return false;
    if (std::ranges::find(mCloneSceneObjectList, nullptr) != mCloneSceneObjectList.end()) Clear();
    const IntVector2 grid = GetWithinRangeElementVal();
    const int most = LimitElementFlg ? std::clamp(LimitElemen, 0, MaxPlacementVal) : MaxPlacementVal;
    const int count = int(std::min(int64_t(grid.x) * grid.y, int64_t(most)));
    if (grid == mColumnRowElement && count == ElementVal()) return false;
    Clear();
    mColumnRowElement = grid;
    mCloneSceneObjectList = VyxoEngineSceneObjectUtility::BulkCloneSceneObject(mCloneBlueprint, mParentObject, count);
    VyxoEngineSceneObjectUtility::RenameSceneObjects(mCloneSceneObjectList, "Element{Index:0}");
    return true;
}

void VyxoCloneSceneObjectManager::ResetCloneElementRectFrame() const {
    if (!mCloneBlueprint) return;
    const Placement& from = mCloneBlueprint->place;
    for (const Ref<SceneObject>& clone : mCloneSceneObjectList) {
        if (!clone) continue;
        Rectangle& rect = *clone->place.Rect();
        rect.SetAnchors(from.Rect()->AnchorMin(), from.Rect()->AnchorMax());
        rect.SetPivot(from.Rect()->Pivot());
        rect.SetSizeDelta(from.Rect()->SizeDelta());
        rect.SetAnchoredPosition(from.Rect()->AnchoredPosition());
        clone->place.SetRotation(from.Rotation());
        clone->place.SetLocalScale({from.LocalScale().x, from.LocalScale().y, 1});
    }
}

}  // namespace Vyxo

DESCRIBE(Vyxo::VyxoCloneSceneObjectManager, FIELDS(Spacing, LimitColumnRowElementFlg, LimitColumnRowElement, LimitElementFlg, LimitElemen,
                                                   ExcessColumnRowElementFlg, ExcessColumnRowElement))
