// Holds where each row of a list begins and ends.
#pragma once
#include <ranges>
#include <span>
#include <vector>

namespace Vyxo::CustomGUI {

class VyxoPlacementItemManager {
public:
    struct PlacementItemInfo {
        float mBegin, mEnd;
        float Size() const { return mEnd - mBegin; }
        float At(float pivot) const { return mBegin + (mEnd - mBegin) * pivot; }
    };

    void AddItem(float iSize, float iSpacing);  // the spacing lies in front of the item; the first item has none
    void AddItem(std::span<const float> iSizeList, float iSpacing) {
        for (float size : iSizeList) AddItem(size, iSpacing);
    }

    int GetItemVal() const { return int(placementItemInfoList_.size()); }
    const PlacementItemInfo& GetItem(int iItemIndex) const { return placementItemInfoList_[size_t(iItemIndex)]; }
    const std::vector<PlacementItemInfo>& GetItemList() const { return placementItemInfoList_; }
    float GetLastPosition() const { return placementItemInfoList_.empty() ? 0 : placementItemInfoList_.back().mEnd; }
    // The rows that touch the range, edges included.
    std::ranges::iota_view<int, int> GetItemIndexList(float iBeginPos, float iEndPos) const;

private:
    std::vector<PlacementItemInfo> placementItemInfoList_;
};

}  // namespace Vyxo::CustomGUI
