/*
 * Offers cards for one slot and returns the chosen id, with the opener's SaveObject, to the screen
 * that opened this one. A tap returns at once if the slot is empty, else after a popup that
 * compares both cards. Leaving in another way runs the opener's jump function in OnTerminate.
 */
#include "screens/cards/IdolCardSelectView.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/SwapCardContent.h"

namespace Ovra::Lumeth {

Routine IdolCardSelectView::OnInitialize() {
    // Copied before the base class starts, because the overrides for the filter and sort keys read
    // param_.
    if (const auto* param = Given<SendParam>()) param_ = *param;
    co_await CardSelectViewBase::OnInitialize();
}

void IdolCardSelectView::_OnRefreshCard(CardIconM& iCardIcon, const std::string& iCardID) {
    iCardIcon.Option->SelectSlot = iCardID == param_.SelectCardID;
    iCardIcon.Option->SelectUnit = IsInOtherSlot(iCardID);
}

bool IdolCardSelectView::IsInOtherSlot(const std::string& cardId) const {
    // With A in this slot and a unit of A, B and C, this is true for B and C but false for A and
    // for a card outside the unit.
    return cardId != param_.SelectCardID && std::ranges::count(param_.UnitSelectCardIDList, cardId);
}

void IdolCardSelectView::_OnSelectCard(const std::string& iCardID) {
    const CardStatus* from = CardUtility::GetStatusFromResourceID(param_.SelectCardID);
    const CardStatus* to = CardUtility::GetStatusFromResourceID(iCardID);
    if (!to) return;
    if (!from) return Return(iCardID);  // the slot is empty: there is no card to compare with
    const auto content =
        PopupManager::Instance()->ShowContent<SwapCardContent>("Idol/UnitSetting/SwapCardContent", {}, [this, iCardID](PopupAnswer answer) {
            if (answer == PopupAnswer::Ok) Return(iCardID);
        });
    if (!content) return;
    content->TitleTextKey = param_.PopupTitleTextKey;
    // A card from another slot gets its own message, since choosing it affects that slot too.
    content->MessageTextKey = IsInOtherSlot(iCardID) ? "idol_unit_stg_pop_places" : param_.PopupMessageTextKey;
    content->FromCardStatus = *from;
    content->ToCardStatus = *to;
}

void IdolCardSelectView::Return(const std::string& cardId) {
    // Cleared before the return, so that OnTerminate doesn't also run the jump.
    footerJump_ = false;
    ReturnView(ReceiveParam{cardId, param_.SaveObject});
}

void IdolCardSelectView::OnClickViewReturn() { Return(""); }

Routine IdolCardSelectView::OnTerminate() {
    co_await CardSelectViewBase::OnTerminate();
    if (footerJump_ && param_.FooterJumpFunc) co_await param_.FooterJumpFunc(param_.SaveObject);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolCardSelectView)
