/*
 * Turns pages by two arrows and reports the new page to a callback. The owner sets the page fields
 * and calls Refresh, which looks up the arrows and the text on first use.
 */
#include "frame/popups/CommonSelectDisplay.h"

#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

void CommonSelectDisplay::Initialize() {
    pageText_ = Vyxo::GetGUI(this, "PageIndexGroup/Text");
    for (int i : {0, 1}) {
        arrowGUIList_[i] = Vyxo::GetGUI(this, i ? "RightArrow" : "LeftArrow");
        arrowGUIList_[i].VyxoButton->SetOnClickEvent(&CommonSelectDisplay::OnClickMove, this, i == 1);
    }
    Refresh();
}

void CommonSelectDisplay::Refresh() {
    // Initialize ends with a Refresh of its own, so the rest is done there.
    if (!arrowGUIList_[0] || !arrowGUIList_[1]) return Initialize();
    const bool showsNumber = DisplayIndexFlg && PageValue > 0;
    pageText_.GetParentGUI().SetActive(showsNumber);
    // The index counts from 0, the text from 1: index 0 of 5 pages reads 1/5.
    if (showsNumber) pageText_.SetText("{0}/{1}", SelectPageIndex + 1, PageValue);
    for (const auto& arrow : arrowGUIList_) arrow.SetActive(PageValue > 1);
}

void CommonSelectDisplay::OnClickMove(bool iNextButton) {
    if (PageValue <= 1) return;
    SystemSounds::Play(SEType::Decide);
    SelectPageIndex = Vyxo::Loop(SelectPageIndex + (iNextButton ? 1 : -1), 0, PageValue - 1, true);
    // Called before Refresh, so changes the listener makes to the page fields are shown at once.
    OnChangePageCallback(SelectPageIndex);
    Refresh();
}

}  // namespace Ovra

DESCRIBE(Ovra::CommonSelectDisplay, FIELDS(SelectPageIndex, PageValue, DisplayIndexFlg, OnChangePageCallback), HANDLERS(OnClickMove))
