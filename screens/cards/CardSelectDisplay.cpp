/*
 * Joins a card list with a bar for its order and filter. The player's choice is kept in
 * sortFilterInfo_, which the sort dialog and the direction toggle both change. Each change then
 * goes through _RefreshCardList, which copies the choice into paramList_ and gives the resulting
 * cards to CardListDisplay. ShowChoice brings the bar's texts and icon in line with the same
 * choice.
 */
#include "screens/cards/CardSelectDisplay.h"

#include "assets/SpritePack.h"
#include "engine/core/Format.h"
#include "frame/data/TextManager.h"
#include "screens/cards/ListOrder.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

using Vyxo::GetGUI;

// Returns a text key, not the text itself. The enum value is the index, so the names must keep the
// order of SortType, and only values from 0 to 11 are valid.
std::string_view CardSelectDisplay::SortTypeName(Ovra::SortType type) {
    static constexpr std::string_view names[] = {
        "common_param_04",           "common_param_00",           "common_param_01",           "common_param_02",
        "common_param_03",           "idol_pop_card_sf_status_0", "idol_pop_card_sf_status_1", "idol_pop_card_sf_status_2",
        "idol_pop_card_sf_status_3", "idol_pop_card_sf_status_4", "idol_pop_card_sf_status_5", "idol_pop_card_sf_status_6",
    };
    return names[int(type)];
}

// Initialize uses the controls found here, so it must not be called earlier.
void CardSelectDisplay::OnStart() {
    const auto bar = GetGUI(this, "CardSelectorButtonLayout");
    sortButton_ = bar.GetGUI("SortButton").VyxoButton;
    sortButton_->SetOnClickEvent([this] { OnClickSort(); });
    askDeskToggle_ = bar.GetGUI("AskDescToggle").VyxoToggle;
    askDeskToggle_->OnChangeToggle.Add(this, [this](int id, bool isOn) { OnChangeAscDesc(id, isOn); });
    display_ = GetGUI(this, "CardListDisplay").GetComponent<CardListDisplay>();
}

void CardSelectDisplay::Initialize(std::vector<CardParam> iCardParamList, Ovra::FilterType iFilterType, Ovra::SortType iSortType, bool iDescFlg,
                                   std::string_view iInitDisplayCardResourceID, std::function<void(const CardParam&)> iSelectCardCallback,
                                   std::function<void(CardIconM&, const CardParam&)> iRefreshCardIconCallback, int iPageIndex) {
    paramList_.CardParamList = std::move(iCardParamList);
    // The dialog shares this object, so the tab and status set here are what it receives when the
    // player opens it.
    sortFilterInfo_->SelectTabIndex = CardSortFilterContent::StatusTab;
    *sortFilterInfo_->Status = {iFilterType, iSortType, false, false, iDescFlg};  // EnableAskDesc is false: the bar has its own toggle
    display_->OnSelectCardCallback = std::move(iSelectCardCallback);
    display_->OnRefreshCardIcon = std::move(iRefreshCardIconCallback);
    ShowChoice();
    if (iDescFlg) askDeskToggle_->SetOn(true);
    _RefreshCardList(iInitDisplayCardResourceID, iPageIndex);
}

void CardSelectDisplay::ShowChoice() {
    sortButton_->SetText(SortTypeName(SortType()));
    sortButton_->Refresh();
    // Get is the order in which the creation date is the deciding key.
    askDeskToggle_->Host()->Get<ListOrder>()->SetDates(SortType() == Ovra::SortType::Get);
    const bool isFiltered = FilterType() != Ovra::FilterType::None;
    // The same offset as in CardIconParamList: the filter with the value 2 uses the text
    // "idol_type_3".
    const int idolType = int(FilterType()) + 1;
    const auto filter = GetGUI(this, "CardSelectorButtonLayout/Filter");
    filter.SetActive(isFiltered);
    filter.GetGUI("Text").SetText(isFiltered ? TextOf("idol_card_list_only", TextOf(Format("idol_type_{0}", idolType))) : "");
    SpritePack::Load("IdolTypeSpritePack")->Paste(idolType, filter.GetGUI("Icon").Image);
    // The text is chosen in advance; CardListDisplay shows the message only if the list is empty.
    // It differs for a filter, as the player may then have cards of other types.
    GetGUI(display_, "Message/Text").SetText(TextOf(isFiltered ? "idol_card_list_filtered" : "idol_card_list_empty"));
}

void CardSelectDisplay::_RefreshCardList(std::string_view cardId, int page) {
    // Removes the previous filters but keeps the cards, so each refresh starts from the full list.
    paramList_.Reset();
    sortFilterInfo_->Status->SetToCardParamList(paramList_);
    CardIconM::DisplayOption option;
    // The icons take the same sort type as the list, so a list sorted by Vocal also shows each
    // card's vocal value.
    option.SetSortType(SortType());
    display_->SetCardParamList(paramList_.GetParamList(), option, cardId, page);
}

void CardSelectDisplay::OnClickSort() {
    // The dialog calls back later, when this display may be gone, so the lambda holds a Ref and
    // checks it. If the player hasn't applied the choice, the list stays on its page.
    CardSortFilterContent::Show(sortFilterInfo_, [self = Ref(this)](bool isApplied) {
        if (!self || !isApplied) return;
        self->ShowChoice();
        self->_RefreshCardList();
    });
}

void CardSelectDisplay::OnChangeAscDesc(int, bool iIsOn) {
    // Written to the shared status, so the dialog and later refreshes use the new direction as
    // well.
    sortFilterInfo_->Status->DescFlg = iIsOn;
    _RefreshCardList();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CardSelectorButtonLayout)
DESCRIBE(Ovra::Lumeth::CardSelectDisplay)
