// Tells which rows of a list come into view and which leave it as the list scrolls. Positions grow along the list, from 0 at
// its beginning. A list that loops repeats in pages: 0 is the list itself, the copy before it is -1.
#pragma once
#include <functional>
#include <limits>
#include <memory>

#include "ui/lists/VyxoPlacementItemManager.h"

namespace Vyxo::CustomGUI {

class VyxoDisplayElementManager {
public:
    using Rows = std::shared_ptr<const VyxoPlacementItemManager>;

    float DisplayFieldSize = 0;  // the length of the field, which is the visible area
    float Offset = 0;            // the position of the first row
    bool LoopFlg = false;
    float LoopSpacing = 0;  // between two pages

    // Each row gets a new id whenever it comes into view. All rows that leave are reported before those that come.
    std::function<void(int iDisplayID, int iGroupIndex, int iPageIndex, float iPosition, float iSize)> DisplayInGroupCallback;
    std::function<void(int iDisplayID)> DisplayOutGroupCallback;

    void Initialize(Rows iPlacementManager);  // reads the length of the list: first add all rows to iPlacementManager
    const Rows& PlacementItemManager() const { return placementItemManager_; }
    void Update(float iPosition);  // callbacks may call it, too
    void Reset();                  // forgets what is shown, without callbacks
    int GetMinDisplayID() const;   // the lowest row number in view, or -1

    struct Near {
        int Group = -1, Page = 0;
        float Length = std::numeric_limits<float>::max();  // how far to scroll until the row's point meets the field's point (see below)
    };
    // Finds the row whose point iGroupPivot is nearest to the point iFieldPivot of the field. For both, 0 is the start and 1 the end.
    Near GetNearElementIndex(float iGroupPivot, float iFieldPivot, float iCurrentPosition, bool iLoopFlg) const;
    // The scroll position at which a row's point meets the point of the field. If the list loops, the nearest copy of the row is meant.
    float GetFittingPosition(int iGroupIndex, float iGroupPivot, float iFieldPivot, float iCurrentPosition, bool iLoopFlg) const;

private:
    struct DisplayElementInfo {
        int mDisplayID, mPageIndex, mVirtualGroupIndex;
    };
    struct PagePosition {
        int Page;
        float Local;
    };
    struct View {
        PagePosition Begin, End;
    };
    double PageLength() const { return double(itemFieldSize_) + LoopSpacing; }
    PagePosition GetPage(float position) const;
    View Visible(float position) const;
    std::ranges::iota_view<int, int> RowsOn(int page, const View& view) const;

    Rows placementItemManager_;
    std::vector<DisplayElementInfo> displayElementInfoList_;  // the rows in view, in the order in which they came
    float itemFieldSize_ = 0;
    int nextDisplayID_ = 0;
    unsigned changes_ = 0;  // counts calls of Update and Reset: an Update ends when a callback has called one of them
};

}  // namespace Vyxo::CustomGUI
