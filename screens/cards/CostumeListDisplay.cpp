#include "screens/cards/CostumeListDisplay.h"

#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

using Vyxo::GetGUI;

void CostumeListDisplay::Prepare() {
    if (_pageDisplay) return;
    for (const auto& child : GetGUI(this, "IconGroup").GetChildren())
        if (CostumeIconM* icon = child->Get<CostumeIconM>()) _costumeIcons.push_back(icon);
    _pageDisplay = GetGUI(this, "PageDisplay").GetComponent<PageDisplay>();
    _pageDisplay->OnChangePageCallback = [this](int) { ShowPage(); };
}

PageDisplay& CostumeListDisplay::Pages() {
    Prepare();
    return *_pageDisplay;
}

void CostumeListDisplay::SetCostumeParamList(std::vector<CostumeParam> iCostumeList, int iPageIndex) {
    Prepare();
    _displayParams = std::move(iCostumeList);
    const int size = int(_costumeIcons.size()), pages = (int(_displayParams.size()) + size - 1) / size;
    _pageDisplay->SelectPageIndex = std::max(std::min(iPageIndex, pages - 1), 0);
    _pageDisplay->SetPageInfo(pages, true);
    ShowPage();
}

void CostumeListDisplay::ShowPage() {
    const size_t first = size_t(_pageDisplay->SelectPageIndex) * _costumeIcons.size();
    for (size_t i = 0; i < _costumeIcons.size(); ++i) {
        CostumeIconM& icon = *_costumeIcons[i];
        const size_t place = first + i;
        const auto button = GetGUI(&icon).VyxoButton;
        button->ClearOnClickEvent();
        icon.Host()->SetActive(place < _displayParams.size());
        if (place >= _displayParams.size()) continue;
        icon.Initialize();
        icon.ValidLongPress = ValidLongPress;
        if (OnRefreshCostumeIcon) OnRefreshCostumeIcon(icon, _displayParams[place]);
        icon.SetCostumeParam(_displayParams[place]);
        button->SetOnClickEvent([this, place] {
            if (OnSelectCostumeCallback) OnSelectCostumeCallback(CostumeParam(_displayParams[place]));
        });
    }
    if (const auto message = GetGUI(this, "Message")) message.SetActive(_displayParams.empty());
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CostumeListDisplay, FIELDS(ValidLongPress))
