/*
 * Shows a long list with a limited number of row objects that are used again. MakeElements clones
 * the elements and groups them into rows; displayManager_ reports which rows enter or leave the
 * view; ShowRow gives an entering row a free object and has RefreshElementCallback fill its
 * elements, and HideRow frees the object by setting its DisplayID to -1. SetPlacementItemManager
 * frees the objects, sets up displayManager_, sizes the content and then fits the position, which
 * shows the rows again. Before OnInitialize has set scroll_, new items and rows are only stored.
 */
#include "ui/lists/VyxoScroll.h"

#include <charconv>

namespace Vyxo::CustomGUI {

DESCRIBE_ENUM(ScrollBarDisplay, ScrollBarHidden, ScrollBarAuto, ScrollBarVisible)
DESCRIBE_ENUM(ScrollMovementType, Elastic, Clamped)

void VyxoScroll::OnInitialize() {
    maskGroup_ = VyxoGUI(Host(), "MaskGroup");
    scrollGroup_ = maskGroup_.GetGUI("ScrollGroup");
    SetUpScrollView();
    ResetScroll();
    scrollAnimationTimeline_.Initialize(scrollGroup_.GO);
    const Adhesion nearest = NearestAdhesion();
    // With currentPosition_ at 0 and a Length of 12, the list opens at 12. Without items, without
    // a row to snap to, or if the distance is at most half a unit, it opens at 0.
    const bool snaps = nearest.Group >= 0 && ScrollItemVal > 0 && std::abs(nearest.Length) > 0.5f;
    SetScrollPosition(snaps ? currentPosition_ + nearest.Length : 0);
}

void VyxoScroll::SetUpScrollView() {
    scroll_ = maskGroup_.GetComponent<VyxoScrollRect>();
    scroll_->Scroll = this;
    scroll_->content = scrollGroup_.GO;
    scroll_->isVertical = IsVertical();
    scroll_->isHorizontal = !IsVertical();
    // Both are detached first, because the returns below leave the list without a bar.
    scroll_->horizontalBar = scroll_->verticalBar = nullptr;
    // Keeps a repeated call from adding the listener twice.
    scroll_->onMoved.RemoveOwnedBy(this);
    scroll_->onMoved.Add(this, [this](Vector2) { ChangeScrollPosition(); });

    if (!ScrollBar) return;
    scrollBarGroup_ = VyxoGUI(ScrollBar->Host());
    const bool hasBar = !ScrollLoop && ScrollBarDisplay != CustomGUI::ScrollBarDisplay::ScrollBarHidden;
    scrollBarGroup_.SetActive(hasBar);
    if (!hasBar) return;
    (IsVertical() ? scroll_->verticalBar : scroll_->horizontalBar) = ScrollBar.Get();
    (IsVertical() ? scroll_->hidesVerticalBar : scroll_->hidesHorizontalBar) = ScrollBarDisplay == CustomGUI::ScrollBarDisplay::ScrollBarAuto;
    ScrollBar->direction = IsVertical() ? SlideDirection::BottomToTop : SlideDirection::LeftToRight;
}

// ---- elements and rows ----

void VyxoScroll::ResetScroll() {
    // The row objects are about to be destroyed, so no row is reported as leaving. The order below
    // matters: PlaceElements reads the size of the rows across the list, which depends on the
    // content, and FitPosition shows rows, so it comes last.
    displayManager_.Reset();
    placementGroupInfoList_.clear();
    MakeElements();
    InitializeDisplay(std::exchange(given_, nullptr));
    SizeContent();
    PlaceElements();
    FitPosition();
}

// Makes the elements again if the view's size has changed, since more may be needed. A list that was at its end stays there.
void VyxoScroll::FollowView() {
    if (maskGroup_.GetSize() == madeFor_) return;
    // Has to be read before ResetScroll computes a new maxScrollPosition_.
    const bool isAtEnd = IsAtEnd();
    // ResetScroll uses up given_, so the caller's rows are handed over again. ownRows_ is null for
    // even rows, which are then made anew.
    given_ = ownRows_;
    ResetScroll();
    if (isAtEnd) SetScrollPosition(maxScrollPosition_);
}

void VyxoScroll::MakeElements() {
    madeFor_ = maskGroup_.GetSize();
    for (SceneObject* child : scrollGroup_.GO->Children()) {
        const std::string& name = child->Name();
        const char* end = name.data() + name.size();
        int number;
        // Removes the row objects of an earlier call: "Group12" goes, while "Group" and
        // "GroupTitle" stay.
        if (name.size() > 5 && name.starts_with("Group") && std::from_chars(name.data() + 5, end, number).ptr == end) Destroy(child);
    }
    const VyxoGUI field(Host(), "ElementGroup");
    // Index 1 and y stand for the vertical axis, index 0 and x for the horizontal one. More rows
    // are needed than fit: a view of 100 that reaches from 30 to 130 touches four rows of 40.
    mCloneManager.ExcessColumnRowElementFlg[IsVertical()] = true;
    (IsVertical() ? mCloneManager.ExcessColumnRowElement.y : mCloneManager.ExcessColumnRowElement.x) = 2;
    mCloneManager.Reset();
    field.RemoveChildren();
    mCloneManager.SetParentObject(field.GO);
    mCloneManager.SetCloneBlueprint(ScrollElementObject);
    mCloneManager.Refresh();

    // Creates only complete rows. If the number of elements is limited, some elements may remain unused.
    const Objects elements = mCloneManager.GetElementList();
    const size_t perRow = size_t(std::max(ElementsPerRow(), 1));
    // With 11 elements and 3 per row, rows begin at elements 0, 3 and 6, and the last two elements
    // stay unused.
    for (size_t first = 0; first + perRow <= elements.size(); first += perRow) {
        SceneObject* row = SceneObject::Create("Group" + std::to_string(first / perRow), scrollGroup_.GO);
        row->place.MakeRect();
        const PlacementGroupInfo& info = placementGroupInfoList_.emplace_back(row, elements.subspan(first, perRow));
        for (const Ref<SceneObject>& element : info.ElementList) element->SetParent(row, false);
        info.Object.SetAlpha(0);
        info.Object.SetEnableCollision(false);
    }
}

void VyxoScroll::PlaceElements() {
    if (placementGroupInfoList_.empty()) return;
    const VyxoGUI blueprint(ScrollElementObject.Get());
    const Rectangle& from = *blueprint.RTF();
    const Vector2 size = from.Size(), corner(IsRight(ElementCorner), IsUpper(ElementCorner));
    // The way from the element's corner to its pivot: with a size of 100 by 40, a central pivot
    // and the upper left corner (0, 1), it is (50, -20).
    const Vector2 offset = size * (from.Pivot() - corner);
    const bool isStretched = from.AnchorMin().x != from.AnchorMax().x || from.AnchorMin().y != from.AnchorMax().y;
    const int perRow = ElementsPerRow();
    mCloneManager.ResetCloneElementRectFrame();
    for (const PlacementGroupInfo& row : placementGroupInfoList_) {
        Rectangle& rect = *row.Object.RTF();
        HangAcross(rect);
        rect.SetAnchoredPosition({});
        rect.SetSizeDelta(IsVertical() ? Vector2(0, size.y) : Vector2(size.x, 0));
        if (!isStretched) {
            VyxoEngineSceneObjectUtility::ReplaceSceneObjects(
                row.ElementList, size, IsVertical() ? IntVector2{perRow, 1} : IntVector2{1, perRow}, rect.Size(), mCloneManager.Spacing, offset,
                ElementCorner, IsVertical() ? AxisType::Horizontal : AxisType::Vertical, VerticalAlignment, HorizontalAlignment);
            continue;
        }
        // Across the list, a stretched element keeps the anchors, margin and position of the
        // blueprint. Along the list it gets a fixed size and hangs from the edge where the row
        // begins, so that SetRowLength can change its length.
        Rectangle& element = *row.ElementList.front()->place.Rect();
        const Vector2 min = from.AnchorMin(), max = from.AnchorMax(), margin = from.SizeDelta(), position = from.AnchoredPosition();
        if (IsVertical()) {
            element.SetAnchors({min.x, corner.y}, {max.x, corner.y});
            element.SetSizeDelta({margin.x, size.y});
            element.SetAnchoredPosition({position.x, offset.y});
        } else {
            element.SetAnchors({corner.x, min.y}, {corner.x, max.y});
            element.SetSizeDelta({size.x, margin.y});
            element.SetAnchoredPosition({offset.x, position.y});
        }
    }
}

// Anchors the rectangle to the edge where the list begins, and stretches it across the list.
void VyxoScroll::HangAcross(Rectangle& rect) const {
    const Vector2 corner(IsRight(ElementCorner), IsUpper(ElementCorner));
    if (IsVertical()) rect.SetAnchors({0, corner.y}, {1, corner.y});
    else rect.SetAnchors({corner.x, 0}, {corner.x, 1});
    // With the pivot on that edge, position 0 is the beginning, and a new length moves only the
    // far end.
    rect.SetPivot(corner);
}

// ---- items ----

void VyxoScroll::SetScrollItemVal(int iItemVal, Placement iManager) {
    iItemVal = std::max(iItemVal, 0);
    // The number is the same, but the contents may have changed, so the rows in view are refreshed
    // and the position is kept.
    if (scroll_ && iItemVal == ScrollItemVal && !iManager) return ResetDisplay();
    ScrollItemVal = iItemVal;
    SetPlacementItemManager(std::move(iManager));
}

void VyxoScroll::SetPlacementItemManager(Placement iManager) {
    if (!scroll_) {
        given_ = std::move(iManager);
        return;
    }
    // InitializeDisplay does not clear the list of shown rows in displayManager_. Rows still on it
    // would count as shown and would not be refreshed.
    FreeRows();
    InitializeDisplay(std::move(iManager));
    SizeContent();
    FitPosition();
}

void VyxoScroll::InitializeDisplay(Placement manager) {
    ownRows_ = manager;
    // If there is no element, or its size or the number per row is not above 0, the list stays
    // without rows.
    displayManager_.Initialize(nullptr);
    const float size = ScrollElementObject ? Along(ScrollElementObject->place.Rect()->Size()) : 0;
    const int perRow = ElementsPerRow();
    if (size <= 0 || perRow <= 0) return;
    const float spacing = Along(mCloneManager.Spacing);
    // Rounds up: 10 items at 3 per row need 4 rows.
    const int rows = (ScrollItemVal + perRow - 1) / perRow;
    if (!manager) {
        auto even = std::make_shared<VyxoPlacementItemManager>();
        for (int i = 0; i < rows; ++i) even->AddItem(size, spacing);
        manager = std::move(even);
    }
    displayManager_.Initialize(std::move(manager));
    displayManager_.DisplayFieldSize = rows > 0 ? Along(maskGroup_.GetSize()) : 0;
    displayManager_.Offset = HeaderMargin;
    displayManager_.LoopFlg = ScrollLoop;
    displayManager_.LoopSpacing = ScrollLoop ? spacing : 0;
    displayManager_.DisplayInGroupCallback = [this](int id, int row, int page, float position, float size) {
        ShowRow(id, row, page, position, size);
    };
    displayManager_.DisplayOutGroupCallback = [this](int id) { HideRow(id); };
}

void VyxoScroll::SizeContent() {
    const auto& rows = displayManager_.PlacementItemManager();
    // A header of 10, rows of 300 and a footer of 20 make 330, so in a view of 200 the list
    // scrolls up to 130. A loop has no end and takes no footer.
    const float length = HeaderMargin + (rows ? rows->GetLastPosition() : 0) + (ScrollLoop ? 0 : FooterMargin);
    Rectangle& content = *scrollGroup_.RTF();
    HangAcross(content);
    content.SetSizeDelta(IsVertical() ? Vector2(0, length) : Vector2(length, 0));
    content.SetAnchoredPosition({});
    maxScrollPosition_ = std::max(0.0f, length - Along(maskGroup_.GetSize()));
}

void VyxoScroll::FitPosition() {
    // A list that fits into the view is clamped, even if elastic movement is chosen.
    if (ScrollLoop) scroll_->movement = ScrollMovement::Unrestricted;
    else if (maxScrollPosition_ == 0 || ScrollMovementType == CustomGUI::ScrollMovementType::Clamped) scroll_->movement = ScrollMovement::Clamped;
    else scroll_->movement = ScrollMovement::Elastic;
    // The list may have become shorter: position 250 becomes 130 if that is the new maximum.
    const float position = std::clamp(currentPosition_, 0.0f, maxScrollPosition_);
    currentPosition_ = std::numeric_limits<float>::quiet_NaN();  // equals no position, so MoveTo updates the rows in any case
    SetScrollPosition(position);
}

void VyxoScroll::FreeRows() {
    for (PlacementGroupInfo& row : placementGroupInfoList_) {
        if (row.DisplayID < 0) continue;
        HideRow(row.DisplayID);
        // The row may show other items next time, so ShowRow must not prefer this object as one
        // that still has the right ones.
        row.PrevGroupIndex = -1;
    }
    displayManager_.Reset();
}

void VyxoScroll::ResetDisplay() {
    if (!scroll_) return;
    FreeRows();
    displayManager_.Update(currentPosition_);
}

// Listeners of RefreshElementCallback may rebuild the list. ShowRow then refreshes no further elements.
void VyxoScroll::ShowRow(int displayId, int group, int page, float position, float size) {
    // An index equal to the number of objects means that none is found. The first free object is
    // taken, unless a later free one showed this row last. If all are in use, the row is not
    // shown.
    size_t index = placementGroupInfoList_.size();
    for (size_t i = 0; i < placementGroupInfoList_.size(); ++i) {
        const PlacementGroupInfo& row = placementGroupInfoList_[i];
        if (row.DisplayID >= 0) continue;
        const bool showedIt = row.PrevGroupIndex == group;  // prefer this object: its elements still show the same items
        if (showedIt || index == placementGroupInfoList_.size()) index = i;
        if (showedIt) break;
    }
    if (index == placementGroupInfoList_.size()) return;
    // Looks the object up by index and id, because the reference below may dangle once a callback
    // has rebuilt the list.
    const auto isStillShown = [&] { return index < placementGroupInfoList_.size() && placementGroupInfoList_[index].DisplayID == displayId; };

    PlacementGroupInfo& row = placementGroupInfoList_[index];
    row.DisplayID = displayId;
    row.GroupIndex = group;
    const float offset = -ToOffset(position);
    row.Object.SetPosition(IsVertical() ? Vector2(0, offset) : Vector2(offset, 0));
    SetRowLength(row, size);
    row.Object.SetAlpha(1);
    row.Object.SetEnableCollision(true);

    const Objects elements = row.ElementList;
    for (size_t i = 0; i < elements.size() && isStillShown(); ++i) {
        const Ref<SceneObject> element = elements[i];
        // With 10 items at 3 per row, row 3 stands for the items 9, 10 and 11, so only its first
        // element stays active.
        const int item = group * int(elements.size()) + int(i);
        if (!element) continue;
        element->SetActive(item < ScrollItemVal);
        if (item < ScrollItemVal) RefreshElementCallback(item, page, element);
    }
}

// Elements keep their distance from the edge where the row begins, wherever their pivots are.
void VyxoScroll::SetRowLength(const PlacementGroupInfo& row, float length) const {
    const auto resize = [&](Rectangle& rect, float begin) {
        Vector2 size = rect.SizeDelta(), position = rect.AnchoredPosition();
        // If the length grows from 40 to 60, the row begins at the top and the pivot is in the
        // middle, the position changes by 20 * (0.5 - 1) = -10, which keeps the upper edge in
        // place.
        float& now = IsVertical() ? size.y : size.x;
        (IsVertical() ? position.y : position.x) += (length - now) * (Along(rect.Pivot()) - begin);
        now = length;
        rect.SetSizeDelta(size);
        rect.SetAnchoredPosition(position);
    };
    const float begin = Along({float(IsRight(ElementCorner)), float(IsUpper(ElementCorner))});
    if (Along(row.Object.RTF()->SizeDelta()) == length) return;
    resize(*row.Object.RTF(), begin);
    for (const Ref<SceneObject>& element : row.ElementList)
        if (element) resize(*element->place.Rect(), begin);
}

void VyxoScroll::HideRow(int displayId) {
    const auto row = std::ranges::find(placementGroupInfoList_, displayId, &PlacementGroupInfo::DisplayID);
    if (row == placementGroupInfoList_.end()) return;
    row->DisplayID = -1;
    row->PrevGroupIndex = std::exchange(row->GroupIndex, -1);
    row->Object.SetAlpha(0);
    row->Object.SetEnableCollision(false);
}

SceneObject* VyxoScroll::GetElement(int iElementIndex) const {
    // With 3 per row, item 7 is element 1 of row 2. The result is null while that row is not in
    // view.
    const int perRow = ElementsPerRow();
    if (iElementIndex < 0 || perRow <= 0) return nullptr;
    const Objects elements = GetGroupElementList(iElementIndex / perRow);
    const size_t index = size_t(iElementIndex % perRow);
    return index < elements.size() ? elements[index].Get() : nullptr;
}

Objects VyxoScroll::GetGroupElementList(int iGroupIndex) const {
    // Free objects have the GroupIndex -1, so without this check -1 would find one of them.
    if (iGroupIndex < 0) return {};
    const auto row = std::ranges::find(placementGroupInfoList_, iGroupIndex, &PlacementGroupInfo::GroupIndex);
    return row == placementGroupInfoList_.end() ? Objects() : row->ElementList;
}

std::map<int, Objects> VyxoScroll::GetDisplayElementList() const {
    std::map<int, Objects> shown;
    // A looping list may show the same row on two pages at once; emplace then keeps the object
    // that comes first in placementGroupInfoList_.
    for (const PlacementGroupInfo& row : placementGroupInfoList_)
        if (row.GroupIndex >= 0) shown.emplace(row.GroupIndex, row.ElementList);
    return shown;
}

}  // namespace Vyxo::CustomGUI

DESCRIBE(Vyxo::CustomGUI::AdhesionLine, FIELDS(FieldPosition, ItemPosition))
DESCRIBE(Vyxo::CustomGUI::VyxoScroll,
         FIELDS(ScrollElementObject, ElementAxis, ElementCorner, VerticalAlignment, HorizontalAlignment, ScrollItemVal, ScrollLoop, HeaderMargin,
                FooterMargin, ScrollBar, ScrollBarDisplay, ScrollMovementType, AdhesionLineList, RefreshElementCallback,
                FinishAnimationCallback, FinishAdhesionCallbackt),
         FIELD_AS(mCloneManager, "CloneManager"))
