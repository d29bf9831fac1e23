#include "screens/cards/IdolCardSelectView.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/SwapCardContent.h"

namespace Ovra::Lumeth {

Routine IdolCardSelectView::OnInitialize() {
    if (const auto* param = Given<SendParam>()) mParam = *param;
    co_await CardSelectViewBase::OnInitialize();
}

void IdolCardSelectView::_OnRefreshCard(CardIconM& iCardIcon, const std::string& iCardID) {
    iCardIcon.Option->SelectSlot = iCardID == mParam.SelectCardID;
    iCardIcon.Option->SelectUnit = !iCardIcon.Option->SelectSlot && std::ranges::count(mParam.UnitSelectCardIDList, iCardID);
}

void IdolCardSelectView::_OnSelectCard(const std::string& iCardID) {
    const CardStatus* from = CardUtility::GetStatusFromResourceID(mParam.SelectCardID);
    const CardStatus* to = CardUtility::GetStatusFromResourceID(iCardID);
    if (!to) return;
    if (!from) return Return(iCardID);  // an empty place: nothing to compare with
    const auto content = PopupManager::Instance()->ShowContent<SwapCardContent>("Idol/UnitSetting/SwapCardContent", {}, [this, iCardID](int id) {
        if (id == 1) Return(iCardID);
    });
    if (!content) return;
    content->TitleTextKey = mParam.PopupTitleTextKey;
    content->MessageTextKey = mParam.PopupMessageTextKey;
    content->FromCardStatus = *from;
    content->ToCardStatus = *to;
}

void IdolCardSelectView::Return(const std::string& cardId) {
    mFooterJump = false;
    ReturnView(ReceiveParam{cardId, mParam.SaveObject});
}

void IdolCardSelectView::OnClickViewReturn() { Return(""); }

Routine IdolCardSelectView::OnTerminate() {
    co_await CardSelectViewBase::OnTerminate();
    if (mFooterJump && mParam.FooterJumpFunc) co_await mParam.FooterJumpFunc(mParam.SaveObject);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolCardSelectView)
