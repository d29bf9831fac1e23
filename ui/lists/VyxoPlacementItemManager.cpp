/*
 * Lays rows one after the other as they are added, and finds those in a range by binary search.
 * Negative sizes and spacings count as 0, so begins and ends never decrease, which the search
 * needs.
 */
#include "ui/lists/VyxoPlacementItemManager.h"

#include <algorithm>

namespace Vyxo::CustomGUI {

void VyxoPlacementItemManager::AddItem(float iSize, float iSpacing) {
    const float begin = placementItemInfoList_.empty() ? 0 : placementItemInfoList_.back().mEnd + std::max(iSpacing, 0.0f);
    placementItemInfoList_.push_back({begin, begin + std::max(iSize, 0.0f)});
}

std::ranges::iota_view<int, int> VyxoPlacementItemManager::GetItemIndexList(float iBeginPos, float iEndPos) const {
    if (iBeginPos > iEndPos || iEndPos < 0) return {0, 0};
    // With rows 0-50 and 60-100, the range 50 to 60 gives both and 52 to 58 none.
    const auto first = std::ranges::lower_bound(placementItemInfoList_, iBeginPos, {}, &PlacementItemInfo::mEnd);
    const auto last = std::ranges::upper_bound(first, placementItemInfoList_.end(), iEndPos, {}, &PlacementItemInfo::mBegin);
    return {int(first - placementItemInfoList_.begin()), int(last - placementItemInfoList_.begin())};
}

}  // namespace Vyxo::CustomGUI
