/*
 * Spreads a list of cards over a fixed set of icons, one page at a time. SetCardParamList stores
 * the list and options, works out the page and calls ShowPage; a page change reported by
 * PageDisplay leads there too. ShowPage reuses the same icons, so it renews their visibility,
 * options and click handlers each time. The number of icons found by Prepare is the page size for
 * all calculations.
 */
#include "screens/cards/CardListDisplay.h"

#include <algorithm>

#include "assets/SpriteAssetManager.h"
#include "catalog/CardUtility.h"
#include "catalog/LumethSoundManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

using Vyxo::GetGUI;

// display_ also marks that this has run. It must be set before the call of SetCardParamList, which
// calls Prepare again and would otherwise recurse without end.
void CardListDisplay::Prepare() {
    if (display_) return;
    for (const auto& child : GetGUI(this, "IconGroup").GetChildren())
        if (CardIconM* icon = child->Get<CardIconM>()) cardIconList_.push_back(icon);
    messageGUI_ = GetGUI(this, "Message").GO;
    display_ = GetGUI(this, "PageDisplay").GetComponent<PageDisplay>();
    display_->OnChangePageCallback = [this](int) { ShowPage(); };
    SetCardParamList({}, {});
}

void CardListDisplay::SetCardParamList(std::vector<CardParam> iCardList, const CardIconM::DisplayOption& iOption, std::string_view iCardId,
                                       int iPageIndex) {
    Prepare();
    cardList_ = std::move(iCardList);
    cardDisplayOption_ = iOption;
    // The division rounds up: 25 cards on 10 icons give (25 + 9) / 10 = 3 pages, and no cards give
    // 0. IconGroup must contain at least one icon, as size is the divisor.
    const int size = int(cardIconList_.size()), pages = (int(cardList_.size()) + size - 1) / size, page = PageOf(iCardId);
    // With 3 pages, an index of 7 becomes 2. With an empty list, pages - 1 is -1 and the outer max
    // makes it 0.
    display_->SelectPageIndex = page >= 0 ? page : std::max(std::min(iPageIndex, pages - 1), 0);
    display_->SetPageInfo(pages, true);
    ShowPage();
}

// With 10 icons, the card at position 23 is on page 2, counted from 0. An empty id isn't searched
// for, because it would match an entry without a card.
int CardListDisplay::PageOf(std::string_view cardId) const {
    const auto card = cardId.empty() ? cardList_.end() : std::ranges::find(cardList_, cardId, &CardParam::CardID);
    return card == cardList_.end() ? -1 : int(card - cardList_.begin()) / int(cardIconList_.size());
}

void CardListDisplay::SetPageIndex(int iPageIndex) { display_->SetPageIndex(iPageIndex); }

void CardListDisplay::OpenDisplay(std::string_view iCardId) {
    if (const int page = PageOf(iCardId); page >= 0) SetPageIndex(page);
}

void CardListDisplay::SetEnableLongPress(bool iEnable) {
    // Before this the icon list may still be empty, and the setting would reach no icon.
    Prepare();
    for (const auto& icon : cardIconList_) icon->ValidLongPress = iEnable;
}

void CardListDisplay::ShowPage() {
    const size_t first = size_t(display_->SelectPageIndex) * cardIconList_.size();
    for (size_t i = 0; i < cardIconList_.size(); ++i) {
        CardIconM& icon = *cardIconList_[i];
        const size_t place = first + i;
        const auto button = GetGUI(&icon).VyxoButton;
        // Cleared before the check below, so that an icon hidden on a short last page doesn't keep
        // the handler of an earlier card.
        button->ClearOnClickEvent();
        icon.Host()->SetActive(place < cardList_.size());
        if (place >= cardList_.size()) continue;
        icon.Initialize();
        // Starting from the list's options removes marks left by the previous card. The callback
        // may then change them, and SetCardParam below reads the result.
        icon.Option = cardDisplayOption_;
        if (OnRefreshCardIcon) OnRefreshCardIcon(icon, cardList_[place]);
        button->SetOnClickEvent([this, place] {
            if (!OnSelectCardCallback) return;
            SystemSounds::Play(SEType::Decide);
            // Passes a copy, so the callback's argument stays valid even if the callback replaces
            // the list.
            OnSelectCardCallback(CardParam(cardList_[place]));
        });
        icon.SetCardParam(cardList_[place]);
    }
    messageGUI_->SetActive(cardList_.empty());
    LoadPicturesOf(first + cardIconList_.size());  // of the next page, so that they are there when the player turns to it
}

// With 25 cards and first = 20, this loads places 20 to 24. After the last page, first lies beyond
// the list and nothing is loaded.
void CardListDisplay::LoadPicturesOf(size_t first) const {
    for (size_t place = first; place < std::min(first + cardIconList_.size(), cardList_.size()); ++place)
        if (const CardParam& card = cardList_[place]; !card.CardID.empty())
            SpriteAssetManager::Instance()->GetFromCacheOrLoad(CardUtility::GetCardIconBundleName(card.CardID),
                                                               CardUtility::GetCardIconSpritePath(card.CardID, card.Awakening, "m"));
}

void CardListDisplay::OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection) {
    using Vyxo::Components::VyxoSwipe;
    if (display_->PageValue < 2) return;
    SystemSounds::PlayOneShot(SEType::Decide);
    if (iDirection == VyxoSwipe::SwipeDirection::Right) display_->MovePrevPage();
    else if (iDirection == VyxoSwipe::SwipeDirection::Left) display_->MoveNextPage();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CardListDisplay, HANDLERS(OnSwipe))
