#include "ui/core/VyxoCloneSceneObjectManager.h"

#include "ui/core/VyxoGUI.h"

namespace Vyxo {

void VyxoCloneSceneObjectManager::ApplyParameter() {
    const auto atLeastOne = [](IntVector2 value) { return IntVector2{std::max(value.x, 1), std::max(value.y, 1)}; };
    LimitColumnRowElement = atLeastOne(LimitColumnRowElement);
    ExcessColumnRowElement = atLeastOne(ExcessColumnRowElement);
    LimitElemen = std::max(LimitElemen, 0);
}

void VyxoCloneSceneObjectManager::SetParentObject(SceneObject* iParentObject) {
    if (parentObject_ == iParentObject) return;
    Clear();
    parentObject_ = iParentObject;
}
void VyxoCloneSceneObjectManager::SetCloneBlueprint(SceneObject* iCloneBlueprint) {
    Clear();
    cloneBlueprint_ = iCloneBlueprint;
}
void VyxoCloneSceneObjectManager::Reset() {
    Clear();
    parentObject_ = nullptr;
}

// Also destroys copies that were moved elsewhere.
void VyxoCloneSceneObjectManager::Clear() {
    if (parentObject_)
        for (SceneObject* child : parentObject_->Children()) Destroy(child);
    for (const Ref<SceneObject>& clone : cloneSceneObjectList_) Destroy(clone.Get());
    cloneSceneObjectList_.clear();
    columnRowElement_ = {};
}

IntVector2 VyxoCloneSceneObjectManager::GetWithinRangeElementVal() const {
    if (!cloneBlueprint_ || !parentObject_) return {};
    const VyxoGUI blueprint(cloneBlueprint_.Get());
    const Vector2 field = parentObject_->place.Rect()->Size() + Spacing, cell = blueprint.GetSize() + Spacing;
    const auto count = [&](float field, float cell, int axis) {
        int fitting = 0;
        if (cell > 0)
            fitting = int(field / cell) + (ExcessColumnRowElementFlg[axis] ? (axis ? ExcessColumnRowElement.y : ExcessColumnRowElement.x) : 0);
        if (LimitColumnRowElementFlg[axis]) fitting = std::min(fitting, axis ? LimitColumnRowElement.y : LimitColumnRowElement.x);
        return std::max(fitting, 0);
    };
    const bool isWide = blueprint.GetHorizontalAnchorType() == HorizontalAnchorType::Stretch;
    const bool isHigh = blueprint.GetVerticalAnchorType() == VerticalAnchorType::Stretch;
    if (isWide && isHigh) return {};
    return {isWide ? 1 : count(field.x, cell.x, 0), isHigh ? 1 : count(field.y, cell.y, 1)};
}

bool VyxoCloneSceneObjectManager::Refresh() {
    if (!cloneBlueprint_ || !parentObject_) return false;
    if (std::ranges::find(cloneSceneObjectList_, nullptr) != cloneSceneObjectList_.end()) Clear();
    const IntVector2 grid = GetWithinRangeElementVal();
    const int most = LimitElementFlg ? std::clamp(LimitElemen, 0, MaxPlacementVal) : MaxPlacementVal;
    const int count = int(std::min(int64_t(grid.x) * grid.y, int64_t(most)));
    if (grid == columnRowElement_ && count == ElementVal()) return false;
    Clear();
    columnRowElement_ = grid;
    cloneSceneObjectList_ = VyxoEngineSceneObjectUtility::BulkCloneSceneObject(cloneBlueprint_, parentObject_, count);
    VyxoEngineSceneObjectUtility::RenameSceneObjects(cloneSceneObjectList_, "Element{Index:0}");
    return true;
}

void VyxoCloneSceneObjectManager::ResetCloneElementRectFrame() const {
    if (!cloneBlueprint_) return;
    const Placement& from = cloneBlueprint_->place;
    for (const Ref<SceneObject>& clone : cloneSceneObjectList_) {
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
