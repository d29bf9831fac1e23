// Tells which rows of a list come into view and which leave it as the list scrolls. Positions run along the list from
// the beginning of its first row. A list that loops repeats in pages: 0 is the list itself, the copy before it is -1.
#pragma once
#include <functional>
#include <limits>
#include <memory>

#include "ui/lists/VyxoPlacementItemManager.h"

namespace Vyxo::CustomGUI {

class VyxoDisplayElementManager {
public:
    using Rows = std::shared_ptr<const VyxoPlacementItemManager>;

    float DisplayFieldSize = 0;  // the length of what is visible
    float Offset = 0;            // from the list's position 0 to the first row
    bool LoopFlg = false;
    float LoopSpacing = 0;       // between two pages

    // An id stands for one showing of a row. All that leave are told before those that come.
    std::function<void(int iDisplayID, int iGroupIndex, int iPageIndex, float iPosition, float iSize)> DisplayInGroupCallback;
    std::function<void(int iDisplayID)> DisplayOutGroupCallback;

    void Initialize(Rows iPlacementManager);  // its length counts as of now
    const Rows& PlacementItemManager() const { return placementItemManager_; }
    void Update(float iPosition);  // callbacks may call it, too
    void Reset();                  // forgets what is shown, without callbacks
    int GetMinDisplayID() const;   // the smallest row shown, or -1

    struct Near {
        int Group = -1, Page = 0;
        float Length = std::numeric_limits<float>::max();  // from the field's point to the row's
    };
    // The row whose point lies nearest to a point of the field; points are shares of the length.
    Near GetNearElementIndex(float iGroupPivot, float iFieldPivot, float iCurrentPosition, bool iLoopFlg) const;
    // The position that brings a row's point to the field's; when it loops, that of the nearest copy.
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
    std::vector<DisplayElementInfo> displayElementInfoList_;  // in the order in which they came
    float itemFieldSize_ = 0;
    int nextDisplayID_ = 0;
    unsigned changes_ = 0;  // tells an update that a callback has begun another
};

}  // namespace Vyxo::CustomGUI
