/*
 * Spreads a costume list over a fixed set of icons that are refilled for each page.
 * SetCostumeParamList stores the list and sets up the pages; ShowPage then fills the icons, and
 * runs again whenever the player changes the page.
 */
#include "screens/cards/CostumeListDisplay.h"

#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

using Vyxo::GetGUI;

void CostumeListDisplay::Prepare() {
    // Runs its setup once, on first use, so callers needn't wait for a start event.
    if (pageDisplay_) return;
    for (const auto& child : GetGUI(this, "IconGroup").GetChildren())
        if (CostumeIconM* icon = child->Get<CostumeIconM>()) costumeIcons_.push_back(icon);
    pageDisplay_ = GetGUI(this, "PageDisplay").GetComponent<PageDisplay>();
    pageDisplay_->OnChangePageCallback = [this](int) { ShowPage(); };
}

PageDisplay& CostumeListDisplay::Pages() {
    Prepare();
    return *pageDisplay_;
}

void CostumeListDisplay::SetCostumeParamList(std::vector<CostumeParam> iCostumeList, int iPageIndex) {
    Prepare();
    displayParams_ = std::move(iCostumeList);
    // Rounds up: 25 costumes on 10 icons give (25 + 9) / 10 = 3 pages. IconGroup must hold at
    // least one medium icon.
    const int size = int(costumeIcons_.size()), pages = (int(displayParams_.size()) + size - 1) / size;
    // The lower limit is applied last, so that an empty list with 0 pages gives index 0 and not
    // -1.
    pageDisplay_->SelectPageIndex = std::max(std::min(iPageIndex, pages - 1), 0);
    pageDisplay_->SetPageInfo(pages, true);
    ShowPage();
}

void CostumeListDisplay::ShowPage() {
    const size_t first = size_t(pageDisplay_->SelectPageIndex) * costumeIcons_.size();
    for (size_t i = 0; i < costumeIcons_.size(); ++i) {
        CostumeIconM& icon = *costumeIcons_[i];
        const size_t place = first + i;
        const auto button = GetGUI(&icon).VyxoButton;
        button->ClearOnClickEvent();
        icon.Host()->SetActive(place < displayParams_.size());
        if (place >= displayParams_.size()) continue;
        // Creates the icon's Option, which the refresh callback may then change; SetCostumeParam
        // must follow the callback to show those changes.
        icon.Initialize();
        icon.ValidLongPress = ValidLongPress;
        if (OnRefreshCostumeIcon) OnRefreshCostumeIcon(icon, displayParams_[place]);
        icon.SetCostumeParam(displayParams_[place]);
        button->SetOnClickEvent([this, place] {
            // Passes a copy, because the callback may set a new list and so replace displayParams_
            // while the argument is still in use.
            if (OnSelectCostumeCallback) OnSelectCostumeCallback(CostumeParam(displayParams_[place]));
        });
    }
    if (const auto message = GetGUI(this, "Message")) message.SetActive(displayParams_.empty());
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CostumeListDisplay, FIELDS(ValidLongPress))
