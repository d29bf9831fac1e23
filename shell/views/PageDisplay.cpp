/*
 * Keeps a page index and a page count and shows them as text such as 1/3. The arrows go through
 * Turn to SetPageIndex. That method limits the index and reports a change to the callback.
 */
#include "shell/views/PageDisplay.h"

#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

void PageDisplay::SetPageInfo(int iPageValue, bool iDisplayPageInfoFlg) {
    LeftMoveButton->SetActive(iPageValue > 1);
    RightMoveButton->SetActive(iPageValue > 1);
    DisplayIndexObject->SetActive(iPageValue > 0 && iDisplayPageInfoFlg);
    PageValue = iPageValue;
    ShowText();
}

void PageDisplay::SetPageIndex(int iPageIndex) {
    // With 3 pages, 5 becomes 2. With no pages the upper limit is -1, which the outer max turns
    // into 0.
    const int index = std::max(std::min(iPageIndex, PageValue - 1), 0);
    if (index == SelectPageIndex) return;
    SelectPageIndex = index;
    ShowText();
    if (OnChangePageCallback) OnChangePageCallback(index);
}

void PageDisplay::Turn(int by) {
    if (PageValue > 1) SetPageIndex(Vyxo::Loop(SelectPageIndex + by, 0, PageValue - 1, false));
}

void PageDisplay::ShowText() { Vyxo::GetGUI(DisplayIndexText->Host()).SetText("{0}/{1}", SelectPageIndex + 1, PageValue); }

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::PageDisplay, FIELDS(LeftMoveButton, RightMoveButton, DisplayIndexObject, DisplayIndexText, SelectPageIndex, PageValue),
         HANDLERS(MoveNextPage, MovePrevPage))
