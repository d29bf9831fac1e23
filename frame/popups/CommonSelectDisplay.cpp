#include "frame/popups/CommonSelectDisplay.h"

#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

void CommonSelectDisplay::Initialize() {
    mPageText = Vyxo::GetGUI(this, "PageIndexGroup/Text");
    for (int i : {0, 1}) {
        mArrowGUIList[i] = Vyxo::GetGUI(this, i ? "RightArrow" : "LeftArrow");
        mArrowGUIList[i].VyxoButton->SetOnClickEvent(&CommonSelectDisplay::OnClickMove, this, i == 1);
    }
    Refresh();
}

void CommonSelectDisplay::Refresh() {
    if (!mArrowGUIList[0] || !mArrowGUIList[1]) return Initialize();
    const bool showsNumber = DisplayIndexFlg && PageValue > 0;
    mPageText.GetParentGUI().SetActive(showsNumber);
    if (showsNumber) mPageText.SetText("{0}/{1}", SelectPageIndex + 1, PageValue);
    for (const auto& arrow : mArrowGUIList) arrow.SetActive(PageValue > 1);
}

void CommonSelectDisplay::OnClickMove(bool iNextButton) {
    if (PageValue <= 1) return;
    SystemSounds::Play(SEType::Decide, false);
    SelectPageIndex = Vyxo::Loop(SelectPageIndex + (iNextButton ? 1 : -1), 0, PageValue - 1, true);
    OnChangePageCallback(SelectPageIndex);
    Refresh();
}

}  // namespace Ovra

DESCRIBE(Ovra::CommonSelectDisplay, FIELDS(SelectPageIndex, PageValue, DisplayIndexFlg, OnChangePageCallback), HANDLERS(OnClickMove))
