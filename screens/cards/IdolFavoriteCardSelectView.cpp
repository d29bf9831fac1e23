#include "screens/cards/IdolFavoriteCardSelectView.h"

#include "catalog/CardUtility.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/CardDetailContent.h"
#include "screens/cards/SwapCardContent.h"
#include "ui/controls/FitWidth.h"

namespace Ovra::Lumeth {
namespace {

void ShowDetails(const CardParam& entry) {
    if (const auto* card = CardUtility::GetStatusFromResourceID(entry.CardID)) CardDetailContent::Show(*card, entry.Awakening);
}

}  // namespace

Routine IdolFavoriteCardSelectView::OnInitialize() {
    if (const auto* param = Given<SendParam>()) mParam = *param;
    FitScreen(*mDisplay->Host()->Parent());
    for (const auto& card : CardUtility::GetStatusList())
        for (int picture = 0; picture <= int(card.is_awakened); ++picture) {
            CardParam& entry = mParamList.CardParamList.emplace_back(card, false);
            entry.Awakening = picture;
            entry.OverrideLongPress = ShowDetails;
        }
    mSortFilterInfo->SelectTabIndex = CardSortFilterContent::StatusTab;
    mSortFilterInfo->Status->SortType = SortType::Get;
    mSortFilterInfo->Status->DescFlg = true;
    mDisplay->OnSelectCardCallback = [this](const CardParam& entry) { _OnSelectCard(entry); };
    mDisplay->OnRefreshCardIcon = [this](CardIconM& icon, const CardParam& entry) {
        icon.Option->SelectSlot = entry.CardID == mParam.SelectCardID && entry.Awakening == mParam.IsAwakening;
    };
    _RefreshCardList();
    co_return;
}

void IdolFavoriteCardSelectView::_RefreshCardList() {
    mParamList.Reset();
    mSortFilterInfo->SetToCardParamList(mParamList);
    if (mParamList.SortType == SortType::None) mParamList.SortType = SortType::Default;
    CardIconM::DisplayOption option;
    option.SetSortType(mParamList.SortType);
    mDisplay->SetCardParamList(mParamList.GetParamList(), option);
}

void IdolFavoriteCardSelectView::OnClickSearch() {
    CardSortFilterContent::Show(mSortFilterInfo, [self = Ref(this)](bool isApplied) {
        if (self && isApplied) self->_RefreshCardList();
    });
}

void IdolFavoriteCardSelectView::_OnSelectCard(const CardParam& entry) {
    const auto *from = CardUtility::GetStatusFromResourceID(mParam.SelectCardID), *to = CardUtility::GetStatusFromResourceID(entry.CardID);
    if (!to) return;
    const auto choose = [this, id = entry.CardID, isAwakened = entry.Awakening](int button) {
        if (button == 1) Return(id, isAwakened);
    };
    if (!from) return choose(1);  // none chosen yet: nothing to compare with
    const auto content = PopupManager::Instance()->ShowContent<SwapCardContent>("Idol/UnitSetting/SwapCardContent", {}, choose);
    if (!content) return;
    content->TitleTextKey = mParam.PopupTitleTextKey;
    content->MessageTextKey = mParam.PopupMessageTextKey;
    content->FromCardStatus = *from;
    content->FromAwakening = mParam.IsAwakening;
    content->ToCardStatus = *to;
    content->ToAwakening = entry.Awakening;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolFavoriteCardSelectView, FIELDS(mDisplay), HANDLERS(OnClickSearch))
