// A list of any number of items that keeps objects only for those in view.
//
//   { "name": "List", "use": "UI/Common/List", "VyxoScroll": { "ScrollElementObject": "Row", "CloneManager": { "Spacing": [0, 8] } },
//     "children": [{ "name": "Row", "use": "UI/Kit/Row", "active": false }] }
//
//   list_ = GetGUI(this, "List").GetComponent<VyxoScroll>();
//   list_->RefreshElementCallback.Add(this, [this](int item, int page, SceneObject* element) { Show(element, songs_[item]); });
//   list_->SetScrollItemVal(int(songs_.size()));
//   list_->SetFittingPosition(selected, 0.5f, 0.5f);   brings that row to the middle
//
// The event comes for each element that comes into view, and for all in view after ResetDisplay: call that when the data
// has changed. A row is one line of elements across the list; items run from the start corner, row by row. Positions grow
// from 0 at the start.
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

// After a drag, a point of the nearest row comes to rest on a point of the visible area. Both are shares of the length.
struct AdhesionLine {
    RECORD(AdhesionLine)
    float FieldPosition = 0, ItemPosition = 0;
};

class VyxoScroll : public VyxoCustomGUIBase {
    COMPONENT(VyxoScroll, VyxoCustomGUIBase)
public:
    using Ease = Easing::VyxoEaseBase;
    using Placement = std::shared_ptr<const VyxoPlacementItemManager>;

    // After a change of these, call ResetScroll.
    Ref<SceneObject> ScrollElementObject;  // one element, switched off; as small as the smallest row will be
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

    Event<int, int, Ref<SceneObject>> RefreshElementCallback;  // item, page of a list that loops, element
    Event<bool> FinishAnimationCallback;                       // an automatic movement has ended by itself
    Event<int, int> FinishAdhesionCallbackt;                   // the row and page that came to rest on a line

    // ---- items ----

    // The same number as before, without new sizes of rows, only shows the elements anew.
    void SetScrollItemVal(int iItemVal, Placement iManager = nullptr);
    void SetPlacementItemManager(Placement iManager);  // the size of each row; none: all as the element
    void ResetScroll();                                // elements, rows and all
    void ResetDisplay();

    SceneObject* GetElement(int iElementIndex) const;  // that shows an item now; none when it is out of view
    Objects GetGroupElementList(int iGroupIndex) const;
    std::map<int, Objects> GetDisplayElementList() const;  // by row
    const ObjectList& GetManagedElementList() const { return mCloneManager.GetElementList(); }
    int GetGroupIndex() const { return displayManager_.GetMinDisplayID(); }  // the first row in view, or -1

    // ---- position ----

    void SetScrollPosition(float iPosition);
    void SetFittingPosition(int iGroupIndex, float iItemPivot, float iFieldPivot);
    float GetScrollPosition() const { return currentPosition_; }
    float MaxScrollPosition() const { return maxScrollPosition_; }
    bool IsAtEnd() const { return !ScrollLoop && maxScrollPosition_ > 0 && currentPosition_ > maxScrollPosition_ - 1; }

    // ---- movement ----

    // Without an easing at even speed. A limit above 0 is the longest time that it may take; 0 jumps.
    void PlayAutoMoveFromSpeed(float iPosition, float iSpeed, bool iIgnoreTouch, float iLimitTime, Ease iEasing = {});
    void PlayAutoMoveFromTime(float iPosition, float iTime, bool iIgnoreTouch, Ease iEasing = {});
    void StopAutoScroll();
    bool IsAutoScroll() const { return MoveAnimationStatus != 0; }
    bool IsAdhesionScroll() const { return MoveAnimationStatus == 2; }
    int MoveAnimationStatus = 0;  // 1 automatic movement, 2 on the way to a line

    void StopMoveScroll();           // of what the player has flung
    void SetEnable(bool iEnable);    // whether the player can drag it
    bool IsVertical() const { return ElementAxis == AxisType::Vertical; }
    bool IsFlip() const { return IsVertical() ? !IsUpper(ElementCorner) : IsRight(ElementCorner); }
    VyxoScrollRect* Scroll() const { return scroll_; }
    VyxoCloneSceneObjectManager& CloneManager() { return mCloneManager; }

    void ChangeScrollPosition();     // the content has moved

    void OnStep() override;

protected:
    void OnInitialize() override;

private:
    // An object that shows one row after another.
    struct PlacementGroupInfo {
        PlacementGroupInfo(SceneObject* object, Objects elements) : Object(object), ElementList(elements) {}
        VyxoGUI Object;
        Objects ElementList;
        int DisplayID = -1, GroupIndex = -1, PrevGroupIndex = -1;
    };

    float Along(Vector2 size) const { return IsVertical() ? size.y : size.x; }
    int ElementsPerRow() const { return IsVertical() ? mCloneManager.Column() : mCloneManager.Row(); }
    // The content's anchored offset at a position; the way back is the same.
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
    bool IsPressed() const;  // in this frame, on the list or its bar

    VyxoCloneSceneObjectManager mCloneManager;
    VyxoDisplayElementManager displayManager_;
    std::vector<PlacementGroupInfo> placementGroupInfoList_;
    Placement given_;    // before there was a display
    Placement ownRows_;  // none: all as the element
    Vector2 madeFor_;    // size of the view
    Components::VyxoGUIAnimationTimeline scrollAnimationTimeline_;
    Ref<VyxoScrollRect> scroll_;
    VyxoGUI maskGroup_, scrollGroup_, scrollBarGroup_;
    float maxScrollPosition_ = 0, currentPosition_ = -1, prevPosition_ = -1;
    bool checkAdhesionFlg_ = false;
    int adhesionGroupIndex_ = -1, adhesionPageIndex_ = -1;
};

}  // namespace Vyxo::CustomGUI
