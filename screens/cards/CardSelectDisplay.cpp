#include "screens/cards/CardSelectDisplay.h"

#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

using Vyxo::GetGUI;

std::string_view CardSelectDisplay::SortTypeName(Ovra::SortType type) {
    static constexpr std::string_view names[] = {
        "common_param_04", "common_param_00", "common_param_01", "common_param_02", "common_param_03", "idol_pop_card_sf_status_0",
        "idol_pop_card_sf_status_1", "idol_pop_card_sf_status_2", "idol_pop_card_sf_status_3", "idol_pop_card_sf_status_4",
        "idol_pop_card_sf_status_5", "idol_pop_card_sf_status_6"};
    return names[int(type)];
}

void CardSelectDisplay::OnStart() {
    const auto bar = GetGUI(this, "CardSelectorButtonLayout");
    mSortButton = bar.GetGUI("SortButton").VyxoButton;
    mSortButton->SetOnClickEvent([this] { OnClickSort(); });
    mAskDeskToggle = bar.GetGUI("AskDescToggle").VyxoToggle;
    mAskDeskToggle->OnChangeToggle.Add(this, [this](int id, bool isOn) { OnChangeAscDesc(id, isOn); });
    mDisplay = GetGUI(this, "CardListDisplay").GetComponent<CardListDisplay>();
}

void CardSelectDisplay::Initialize(std::vector<CardParam> iCardParamList, Ovra::FilterType iFilterType, Ovra::SortType iSortType, bool iDescFlg,
                                   std::string_view iInitDisplayCardResourceID, std::function<void(const CardParam&)> iSelectCardCallback,
                                   std::function<void(CardIconM&, const CardParam&)> iRefreshCardIconCallback) {
    mParamList.CardParamList = std::move(iCardParamList);
    mSortFilterInfo->SelectTabIndex = CardSortFilterContent::StatusTab;
    *mSortFilterInfo->Status = {iFilterType, iSortType, false, false, iDescFlg};  // the direction has a toggle of its own here
    mDisplay->OnSelectCardCallback = std::move(iSelectCardCallback);
    mDisplay->OnRefreshCardIcon = std::move(iRefreshCardIconCallback);
    ShowSortName();
    if (iDescFlg) {
        mAskDeskToggle->SetOn(true);
    }
    _RefreshCardList(iInitDisplayCardResourceID);
}

void CardSelectDisplay::ShowSortName() {
    mSortButton->SetText(SortTypeName(SortType()));
    mSortButton->Refresh();
}

void CardSelectDisplay::_RefreshCardList(std::string_view cardId) {
    mParamList.Reset();
    mSortFilterInfo->Status->SetToCardParamList(mParamList);
    CardIconM::DisplayOption option;
    option.SetSortType(SortType());
    mDisplay->SetCardParamList(mParamList.GetParamList(), option, cardId);
}

void CardSelectDisplay::OnClickSort() {
    CardSortFilterContent::Show(mSortFilterInfo, [self = Ref(this)](bool isApplied) {
        if (!self || !isApplied) return;
        self->ShowSortName();
        self->_RefreshCardList();
    });
}

void CardSelectDisplay::OnChangeAscDesc(int, bool iIsOn) {
    mSortFilterInfo->Status->DescFlg = iIsOn;
    _RefreshCardList();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::CardSelectorButtonLayout)
DESCRIBE(Ovra::Lumeth::CardSelectDisplay)
