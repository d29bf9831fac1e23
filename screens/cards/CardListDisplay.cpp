#include "screens/cards/CardListDisplay.h"

#include <algorithm>

#include "catalog/LumethSoundManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

using Vyxo::GetGUI;

void CardListDisplay::Prepare() {
    if (mDisplay) return;
    for (const auto& child : GetGUI(this, "IconGroup").GetChildren())
        if (CardIconM* icon = child->Get<CardIconM>()) mCardIconList.push_back(icon);
    mMessageGUI = GetGUI(this, "Message").GO;
    mDisplay = GetGUI(this, "PageDisplay").GetComponent<PageDisplay>();
    mDisplay->OnChangePageCallback = [this](int) { ShowPage(); };
    SetCardParamList({}, {});
}

void CardListDisplay::SetCardParamList(std::vector<CardParam> iCardList, const CardIconM::DisplayOption& iOption, std::string_view iCardId) {
    Prepare();
    mCardList = std::move(iCardList);
    mCardDisplayOption = iOption;
    const int size = int(mCardIconList.size());
    mDisplay->SelectPageIndex = std::max(PageOf(iCardId), 0);
    mDisplay->SetPageInfo((int(mCardList.size()) + size - 1) / size, true);
    ShowPage();
}

int CardListDisplay::PageOf(std::string_view cardId) const {
    const auto card = cardId.empty() ? mCardList.end() : std::ranges::find(mCardList, cardId, &CardParam::CardID);
    return card == mCardList.end() ? -1 : int(card - mCardList.begin()) / int(mCardIconList.size());
}

void CardListDisplay::SetPageIndex(int iPageIndex) { mDisplay->SetPageIndex(iPageIndex); }

void CardListDisplay::OpenDisplay(std::string_view iCardId) {
    if (const int page = PageOf(iCardId); page >= 0) SetPageIndex(page);
}

void CardListDisplay::SetEnableLongPress(bool iEnable) {
    Prepare();
    for (const auto& icon : mCardIconList) icon->ValidLongPress = iEnable;
}

void CardListDisplay::ShowPage() {
    const size_t first = size_t(mDisplay->SelectPageIndex) * mCardIconList.size();
    for (size_t i = 0; i < mCardIconList.size(); ++i) {
        CardIconM& icon = *mCardIconList[i];
        const size_t place = first + i;
        const auto button = GetGUI(&icon).VyxoButton;
        button->ClearOnClickEvent();
        icon.Host()->SetActive(place < mCardList.size());
        if (place >= mCardList.size()) continue;
        icon.Initialize();
        icon.Option = mCardDisplayOption;
        if (OnRefreshCardIcon) OnRefreshCardIcon(icon, mCardList[place]);
        button->SetOnClickEvent([this, place] {
            if (!OnSelectCardCallback) return;
            SystemSounds::Play(SEType::Decide, false);
            OnSelectCardCallback(CardParam(mCardList[place]));
        });
        icon.SetCardParam(mCardList[place]);
    }
    mMessageGUI->SetActive(mCardList.empty());
}

void CardListDisplay::OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection) {
    using Vyxo::Components::VyxoSwipe;
    if (mDisplay->PageValue < 2) return;
    SystemSounds::Play(SEType::Decide, true);
    if (iDirection == VyxoSwipe::SwipeDirection::Right) mDisplay->MovePrevPage();
    else if (iDirection == VyxoSwipe::SwipeDirection::Left) mDisplay->MoveNextPage();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CardListDisplay, HANDLERS(OnSwipe))
