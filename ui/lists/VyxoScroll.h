// A list of any number of items that reuses a few objects for those in view.
//
//   { "name": "List", "use": "UI/Common/List", "VyxoScroll": { "ScrollElementObject": "Row", "CloneManager": { "Spacing": [0, 8] } },
//     "children": [{ "name": "Row", "use": "UI/Kit/Row", "active": false }] }
//
//   list_ = GetGUI(this, "List").GetComponent<VyxoScroll>();
//   list_->RefreshElementCallback.Add(this, [this](int item, int page, SceneObject* element) { Show(element, songs_[item]); });
//   list_->SetScrollItemVal(int(songs_.size()));
//   list_->SetFittingPosition(selected, 0.5f, 0.5f);   brings that row to the middle, if it can
//
// RefreshElementCallback is called for each element that comes into view. When the data has changed, call ResetDisplay, which refreshes
// all elements in view. A row is one line of elements across the list (in a horizontal list, a column). The first item is at ElementCorner.
// Positions grow from 0 at the start of the list.
#pragma once
#include <map>

#include "engine/core/Event.h"
#include "ui/anim/VyxoGUIAnimationTimeline.h"
#include "ui/controls/VyxoCustomGUIBase.h"
#include "ui/core/VyxoCloneSceneObjectManager.h"
#include "ui/lists/VyxoDisplayElementManager.h"
#include "ui/lists/VyxoScrollRect.h"

namespace Vyxo::CustomGUI {

enum class ScrollBarDisplay { ScrollBarHidden, ScrollBarAuto, ScrollBarVisible };
enum class ScrollMovementType { Elastic, Clamped };
ENUM_NAMES(ScrollBarDisplay)
ENUM_NAMES(ScrollMovementType)

// After a drag, the list scrolls until a row's point ItemPosition meets the view's point FieldPosition, if it can. 0 is the start, 1 the end.
struct AdhesionLine {
    RECORD(AdhesionLine)
    float FieldPosition = 0, ItemPosition = 0;
};

class VyxoScroll : public VyxoCustomGUIBase {
    COMPONENT(VyxoScroll, VyxoCustomGUIBase)
public:
    using Ease = Easing::VyxoEaseBase;
    using Placement = std::shared_ptr<const VyxoPlacementItemManager>;

    // After changing one of these members, call ResetScroll. Set ElementAxis, ScrollBar and ScrollBarDisplay before the list starts.
    Ref<SceneObject> ScrollElementObject;  // the template of the elements: an inactive object, not longer than the shortest row
    AxisType ElementAxis = AxisType::Vertical;
    ElementStartCornerType ElementCorner = ElementStartCornerType::UpperLeft;
    VerticalType VerticalAlignment = VerticalType::Top;
    HorizontalType HorizontalAlignment = HorizontalType::Left;
    int ScrollItemVal = 1;
    bool ScrollLoop = false;
    float HeaderMargin = 0, FooterMargin = 0;
    Ref<VyxoScrollBar> ScrollBar;
    CustomGUI::ScrollBarDisplay ScrollBarDisplay = CustomGUI::ScrollBarDisplay::ScrollBarHidden;
    CustomGUI::ScrollMovementType ScrollMovementType = CustomGUI::ScrollMovementType::Elastic;
    std::vector<AdhesionLine> AdhesionLineList;

    Event<int, int, Ref<SceneObject>> RefreshElementCallback;  // item, page (0 unless the list loops), element
    Event<bool> FinishAnimationCallback;                       // an animated PlayAutoMove... has reached its target; always passes false
    Event<int, int> FinishAdhesionCallbackt;                   // the row and page that came to rest on an AdhesionLine

    // ---- items ----

    // With the same number as before and no iManager, this only refreshes the elements.
    void SetScrollItemVal(int iItemVal, Placement iManager = nullptr);
    void SetPlacementItemManager(Placement iManager);  // the size of each row; null: all like the template
    void ResetScroll();                                // creates all elements and rows again
    void ResetDisplay();

    SceneObject* GetElement(int iElementIndex) const;  // the one that shows this item; null if it is out of view
    Objects GetGroupElementList(int iGroupIndex) const;
    std::map<int, Objects> GetDisplayElementList() const;  // the elements in view, by row
    const ObjectList& GetManagedElementList() const { return mCloneManager.GetElementList(); }
    int GetGroupIndex() const { return displayManager_.GetMinDisplayID(); }  // the lowest row number in view, or -1

    // ---- position ----

    void SetScrollPosition(float iPosition);
    void SetFittingPosition(int iGroupIndex, float iItemPivot, float iFieldPivot);
    float GetScrollPosition() const { return currentPosition_; }
    float MaxScrollPosition() const { return maxScrollPosition_; }
    bool IsAtEnd() const { return !ScrollLoop && maxScrollPosition_ > 0 && currentPosition_ > maxScrollPosition_ - 1; }

    // ---- movement ----

    // Without an easing, the speed is constant. iLimitTime: the longest time for the movement, in seconds; 0: jumps; negative: no limit.
    void PlayAutoMoveFromSpeed(float iPosition, float iSpeed, bool iIgnoreTouch, float iLimitTime, Ease iEasing = {});
    void PlayAutoMoveFromTime(float iPosition, float iTime, bool iIgnoreTouch, Ease iEasing = {});
    void StopAutoScroll();
    bool IsAutoScroll() const { return MoveAnimationStatus != 0; }
    bool IsAdhesionScroll() const { return MoveAnimationStatus == 2; }
    int MoveAnimationStatus = 0;  // 1: automatic movement, 2: on the way to an AdhesionLine

    void StopMoveScroll();         // ends the movement after a fling
    void SetEnable(bool iEnable);  // whether the player can drag the list; doesn't lock the scroll bar
    bool IsVertical() const { return ElementAxis == AxisType::Vertical; }
    bool IsFlip() const { return IsVertical() ? !IsUpper(ElementCorner) : IsRight(ElementCorner); }
    VyxoScrollRect* Scroll() const { return scroll_; }
    VyxoCloneSceneObjectManager& CloneManager() { return mCloneManager; }

    void ChangeScrollPosition();  // called when the content has moved

    void OnStep() override;

protected:
    void OnInitialize() override;

private:
    // An object that shows a row. When the row leaves the view, the object is reused for another row.
    struct PlacementGroupInfo {
        PlacementGroupInfo(SceneObject* object, Objects elements) : Object(object), ElementList(elements) {}
        VyxoGUI Object;
        Objects ElementList;
        int DisplayID = -1, GroupIndex = -1, PrevGroupIndex = -1;
    };

    float Along(Vector2 size) const { return IsVertical() ? size.y : size.x; }
    int ElementsPerRow() const { return IsVertical() ? mCloneManager.Column() : mCloneManager.Row(); }
    // Converts a position to the content's anchored offset, and back.
    float ToOffset(float position) const { return IsVertical() == IsFlip() ? -position : position; }
    float Clamped(float position) const;

    void SetUpScrollView();
    void FollowView();
    void MakeElements();
    void PlaceElements();
    void HangAcross(Rectangle& rect) const;
    void InitializeDisplay(Placement manager);
    void SizeContent();
    void FitPosition();
    void FreeRows();
    void ShowRow(int displayId, int group, int page, float position, float size);
    void SetRowLength(const PlacementGroupInfo& row, float length) const;
    void HideRow(int displayId);
    void MoveTo(float position);

    using Adhesion = VyxoDisplayElementManager::Near;
    Adhesion NearestAdhesion() const;
    void StartAutoMove(float position, float time, bool ignoresTouch, Ease easing);
    void StepAutoMove();
    void SetTakesTouches(bool takes) const;
    void CheckAdhesion();
    void MoveToAdhesion(float speed);
    bool IsPressed() const;  // whether the player has pressed the list or its bar in this frame

    VyxoCloneSceneObjectManager mCloneManager;
    VyxoDisplayElementManager displayManager_;
    std::vector<PlacementGroupInfo> placementGroupInfoList_;
    Placement given_;    // the row sizes that the next ResetScroll uses
    Placement ownRows_;  // the row sizes in use; null: all like the template
    Vector2 madeFor_;    // the size of the view when the elements were made
    Components::VyxoGUIAnimationTimeline scrollAnimationTimeline_;
    Ref<VyxoScrollRect> scroll_;
    VyxoGUI maskGroup_, scrollGroup_, scrollBarGroup_;
    float maxScrollPosition_ = 0, currentPosition_ = -1, prevPosition_ = -1;
    bool checkAdhesionFlg_ = false;
    int adhesionGroupIndex_ = -1, adhesionPageIndex_ = -1;
};

}  // namespace Vyxo::CustomGUI
