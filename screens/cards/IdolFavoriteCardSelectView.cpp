/*
 * Lists the player's cards by picture and returns the chosen card id together with the picture.
 * OnInitialize builds the entries once; _RefreshCardList then applies the filter and order to
 * them, at the start and after each confirmed search. A tap goes through a comparison popup if
 * there is already a favourite.
 */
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
    if (const auto* param = Given<SendParam>()) param_ = *param;
    FitScreen(*mDisplay->Host()->Parent());
    for (const auto& card : CardUtility::GetStatusList())
        for (int picture = 0; picture <= int(card.is_awakened); ++picture) {
            // The reference is valid until the next emplace_back, which may move the list's
            // storage, so it is used just within this pass.
            CardParam& entry = paramList_.CardParamList.emplace_back(card, false);
            entry.Awakening = picture;
            entry.OverrideLongPress = ShowDetails;
        }
    sortFilterInfo_->SelectTabIndex = CardSortFilterContent::StatusTab;
    sortFilterInfo_->Status->SortType = SortType::Get;
    sortFilterInfo_->Status->DescFlg = true;
    mDisplay->OnSelectCardCallback = [this](const CardParam& entry) { _OnSelectCard(entry); };
    mDisplay->OnRefreshCardIcon = [this](CardIconM& icon, const CardParam& entry) {
        // Both id and picture must match, or an awakened favourite would be marked twice.
        icon.Option->SelectSlot = entry.CardID == param_.SelectCardID && entry.Awakening == param_.IsAwakening;
    };
    _RefreshCardList();
    // With no co_await in the body, this is what makes the function a coroutine and gives the
    // caller its Routine.
    co_return;
}

void IdolFavoriteCardSelectView::_RefreshCardList() {
    paramList_.Reset();
    sortFilterInfo_->SetToCardParamList(paramList_);
    // Filter tabs that set no order leave None, so the list and the icons' sort option fall back
    // to Default.
    if (paramList_.SortType == SortType::None) paramList_.SortType = SortType::Default;
    CardIconM::DisplayOption option;
    option.SetSortType(paramList_.SortType);
    mDisplay->SetCardParamList(paramList_.GetParamList(), option);
}

void IdolFavoriteCardSelectView::OnClickSearch() {
    CardSortFilterContent::Show(sortFilterInfo_, [self = Ref(this)](bool isApplied) {
        if (self && isApplied) self->_RefreshCardList();
    });
}

void IdolFavoriteCardSelectView::_OnSelectCard(const CardParam& entry) {
    const auto *from = CardUtility::GetStatusFromResourceID(param_.SelectCardID), *to = CardUtility::GetStatusFromResourceID(entry.CardID);
    if (!to) return;
    // Holds copies of id and picture, since the popup answers after entry may be gone. Both are
    // needed: the id alone doesn't say which picture was tapped.
    const auto choose = [this, id = entry.CardID, isAwakened = entry.Awakening](PopupAnswer button) {
        if (button == PopupAnswer::Ok) Return(id, isAwakened);
    };
    if (!from) return choose(PopupAnswer::Ok);  // there is no favourite yet to compare with
    const auto content = PopupManager::Instance()->ShowContent<SwapCardContent>("Idol/UnitSetting/SwapCardContent", {}, choose);
    if (!content) return;
    content->TitleTextKey = param_.PopupTitleTextKey;
    content->MessageTextKey = param_.PopupMessageTextKey;
    content->FromCardStatus = *from;
    // The pictures are passed along with the cards, because both sides can be the same card with
    // different pictures.
    content->FromAwakening = param_.IsAwakening;
    content->ToCardStatus = *to;
    content->ToAwakening = entry.Awakening;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolFavoriteCardSelectView, FIELDS(mDisplay), HANDLERS(OnClickSearch))
