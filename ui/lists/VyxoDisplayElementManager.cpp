/*
 * Update turns the scroll position into a view, which is a first and a last page with a place on
 * each, and compares it with displayElementInfoList_. Rows outside the view are dropped and
 * reported, then new ones are entered and reported. RowsOn gets the rows of a page from
 * placementItemManager_. The length of the list is read only in Initialize, so rows added later
 * need another call. The two methods that find positions use the same pages but change nothing.
 */
#include "ui/lists/VyxoDisplayElementManager.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Vyxo::CustomGUI {

void VyxoDisplayElementManager::Initialize(Rows iPlacementManager) {
    placementItemManager_ = std::move(iPlacementManager);
    itemFieldSize_ = placementItemManager_ ? placementItemManager_->GetLastPosition() : 0;
}

void VyxoDisplayElementManager::Reset() {
    // Makes an Update stop if Reset was called from one of its callbacks. nextDisplayID_ is not
    // set back, so new rows do not get the ids of forgotten ones.
    ++changes_;
    displayElementInfoList_.clear();
}

int VyxoDisplayElementManager::GetMinDisplayID() const {
    const auto first = std::ranges::min_element(displayElementInfoList_, {}, &DisplayElementInfo::mVirtualGroupIndex);
    return first == displayElementInfoList_.end() ? -1 : first->mVirtualGroupIndex;
}

// The space between two pages belongs to the page with the lower number. Exception: the space between pages 0 and 1 belongs to page 1.
VyxoDisplayElementManager::PagePosition VyxoDisplayElementManager::GetPage(float position) const {
    const double length = PageLength();
    if ((position >= 0 && position < itemFieldSize_) || length <= 0) return {0, position};
    // With a list of 100 and a spacing of 10, a page is 110 long. Position -5 becomes page -1,
    // local 105; position 105 becomes page 1, local -5; position 215 becomes page 1, local 105.
    const double page = position < 0 ? std::trunc(position / length) - 1 : std::trunc((position - length) / length) + 1;
    return {int(page), float(position - page * length)};
}

VyxoDisplayElementManager::View VyxoDisplayElementManager::Visible(float position) const {
    const float end = position + DisplayFieldSize;
    if (LoopFlg) return {GetPage(position), GetPage(end)};
    return {{0, std::max(position, 0.0f)}, {0, std::min(end, itemFieldSize_)}};
}

std::ranges::iota_view<int, int> VyxoDisplayElementManager::RowsOn(int page, const View& view) const {
    if (page < view.Begin.Page || page > view.End.Page) return {0, 0};
    // A view from page 0, local 80, to page 2, local 30, takes the rows of page 0 from 80 on, all
    // rows of page 1, and those of page 2 up to 30.
    return placementItemManager_->GetItemIndexList(page == view.Begin.Page ? view.Begin.Local : 0,
                                                   page == view.End.Page ? view.End.Local : std::numeric_limits<float>::max());
}

void VyxoDisplayElementManager::Update(float iPosition) {
    const unsigned change = ++changes_;
    // A looping list shorter than one unit shows nothing.
    const bool isEmpty = itemFieldSize_ <= 0 || DisplayFieldSize <= 0 || (LoopFlg && PageLength() < 1);
    // With the last page below the first, no page has rows: all that is shown leaves, and a null
    // placementItemManager_ is not used.
    const View view = isEmpty ? View{{0, 0}, {-1, 0}} : Visible(iPosition - Offset);

    // Goes backwards, so that erasing shifts only entries already checked. The entry is copied and
    // erased before the callback, which may itself change the list.
    for (size_t i = displayElementInfoList_.size(); i-- > 0;) {
        const DisplayElementInfo shown = displayElementInfoList_[i];
        const auto rows = RowsOn(shown.mPageIndex, view);
        if (!rows.empty() && shown.mVirtualGroupIndex >= rows.front() && shown.mVirtualGroupIndex <= rows.back()) continue;
        displayElementInfoList_.erase(displayElementInfoList_.begin() + ptrdiff_t(i));
        DisplayOutGroupCallback(shown.mDisplayID);
        if (change != changes_) return;
    }
    for (int page = view.Begin.Page; page <= view.End.Page; ++page) {
        for (int row : RowsOn(page, view)) {
            const auto isIt = [&](const DisplayElementInfo& shown) { return shown.mPageIndex == page && shown.mVirtualGroupIndex == row; };
            if (std::ranges::any_of(displayElementInfoList_, isIt)) continue;
            const int id = nextDisplayID_++;
            displayElementInfoList_.push_back({id, page, row});
            const auto item = placementItemManager_->GetItem(row);
            DisplayInGroupCallback(id, row, page, float(Offset + item.mBegin + PageLength() * page), item.Size());
            if (change != changes_) return;
        }
    }
}

VyxoDisplayElementManager::Near VyxoDisplayElementManager::GetNearElementIndex(float iGroupPivot, float iFieldPivot, float iCurrentPosition,
                                                                               bool iLoopFlg) const {
    const auto nearest = [&](float position) {
        Near found;
        for (int i = 0; i < (placementItemManager_ ? placementItemManager_->GetItemVal() : 0); ++i) {
            const float length = placementItemManager_->GetItem(i).At(iGroupPivot) - position;
            if (std::abs(length) < std::abs(found.Length)) found = {i, 0, length};
        }
        return found;
    };
    const float position = DisplayFieldSize * iFieldPivot + iCurrentPosition - Offset;
    if (!iLoopFlg) return nearest(position);
    const PagePosition page = GetPage(position);
    Near found = nearest(page.Local);
    // The nearest point may lie on a neighbouring page. With rows beginning at 0 and 50, pivot 0
    // and pages of 110, local 105 finds row 1 at -55; looking again from -5 finds row 0 at 5,
    // which is nearer.
    const Near other = nearest(float(page.Local + (found.Length > 0 ? PageLength() : -PageLength())));
    if (std::abs(other.Length) < std::abs(found.Length)) found = other;
    found.Page = page.Page;
    return found;
}

float VyxoDisplayElementManager::GetFittingPosition(int iGroupIndex, float iGroupPivot, float iFieldPivot, float iCurrentPosition,
                                                    bool iLoopFlg) const {
    if (!placementItemManager_ || iGroupIndex < 0 || iGroupIndex >= placementItemManager_->GetItemVal()) return 0;
    const float point = placementItemManager_->GetItem(iGroupIndex).At(iGroupPivot);
    if (!iLoopFlg) return point - DisplayFieldSize * iFieldPivot + Offset;
    const float here = point - GetPage(DisplayFieldSize * iFieldPivot + iCurrentPosition - Offset).Local;
    // The copy one page away in the other direction. With pages of 110, a point at 10 and a local
    // position of 100, here is -90 and there is 20, so the list scrolls forward by 20.
    const float there = float(here + (here > 0 ? -PageLength() : PageLength()));
    return iCurrentPosition + (std::abs(here) < std::abs(there) ? here : there);
}

}  // namespace Vyxo::CustomGUI
