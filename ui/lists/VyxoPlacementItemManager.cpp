#include "ui/lists/VyxoPlacementItemManager.h"

#include <algorithm>

namespace Vyxo::CustomGUI {

void VyxoPlacementItemManager::AddItem(float iSize, float iSpacing) {
    const float begin = mPlacementItemInfoList.empty() ? 0 : mPlacementItemInfoList.back().mEnd + std::max(iSpacing, 0.0f);
    mPlacementItemInfoList.push_back({begin, begin + std::max(iSize, 0.0f)});
}

std::ranges::iota_view<int, int> VyxoPlacementItemManager::GetItemIndexList(float iBeginPos, float iEndPos) const {
    if (iBeginPos > iEndPos || iEndPos < 0) return {0, 0};
    const auto first = std::ranges::lower_bound(mPlacementItemInfoList, iBeginPos, {}, &PlacementItemInfo::mEnd);
    const auto last = std::ranges::upper_bound(first, mPlacementItemInfoList.end(), iEndPos, {}, &PlacementItemInfo::mBegin);
    return {int(first - mPlacementItemInfoList.begin()), int(last - mPlacementItemInfoList.begin())};
}

}  // namespace Vyxo::CustomGUI
