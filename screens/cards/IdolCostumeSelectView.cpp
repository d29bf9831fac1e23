/*
 * Offers the costumes of the idol who wears the current one and returns the chosen id, with the
 * opener's SaveObject, after a popup that compares the two. As in the card picker, footerJump_
 * tells OnTerminate whether the screen was left through Return or in another way.
 */
#include "screens/cards/IdolCostumeSelectView.h"

#include "catalog/CostumeUtility.h"
#include "catalog/IdolUtility.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/SwapCostumeContent.h"
#include "ui/controls/FitWidth.h"

namespace Ovra::Lumeth {

Routine IdolCostumeSelectView::OnInitialize() {
    if (const auto* param = Given<SendParam>()) param_ = *param;
    FitScreen(*mDisplay->Host()->Parent());
    co_await NextFrame();
    const auto* worn = CostumeUtility::GetStatus(param_.SelectCostumeID);
    // The opener passes no idol, so the idol is found through the worn costume. If either lookup
    // fails, the list stays empty.
    const auto* idol = worn ? IdolUtility::GetStatus(worn->mst_idol_id) : nullptr;
    std::vector<CostumeParam> costumes;
    if (idol)
        for (const auto& costume : idol->costume_list) costumes.emplace_back(costume);
    mDisplay->OnRefreshCostumeIcon = [this](CostumeIconM& icon, const CostumeParam& costume) {
        icon.Option->SelectSlot = costume.CostumeID == param_.SelectCostumeID;
    };
    mDisplay->OnSelectCostumeCallback = [this](const CostumeParam& costume) { _OnSelectCostume(costume); };
    mDisplay->SetCostumeParamList(std::move(costumes));
}

void IdolCostumeSelectView::OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection) {
    using Vyxo::Components::VyxoSwipe;
    if (iDirection == VyxoSwipe::SwipeDirection::Right) mDisplay->Pages().MovePrevPage();
    else if (iDirection == VyxoSwipe::SwipeDirection::Left) mDisplay->Pages().MoveNextPage();
}

void IdolCostumeSelectView::_OnSelectCostume(const CostumeParam& costume) {
    const auto *from = CostumeUtility::GetStatus(param_.SelectCostumeID), *to = CostumeUtility::GetStatus(costume.CostumeID);
    // The popup needs both costumes. If one is unknown the tap has no effect, not even the sound.
    if (!from || !to) return;
    PlaySystemSE(SEType::Decide);
    // Copies the id, because the answer comes after this call has ended and the costume reference
    // may no longer be valid then.
    const auto onAnswer = [this, chosen = costume.CostumeID](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) Return(chosen);
    };
    const auto content = PopupManager::Instance()->ShowContent<SwapCostumeContent>("Idol/UnitSetting/SwapCostumeContent", {}, onAnswer);
    if (!content) return;
    // The popup is filled after it has been created; the opener supplies the text keys, so one
    // screen can serve several purposes.
    content->TitleTextKey = param_.PopupTitleTextKey;
    content->MessageTextKey = param_.PopupMessageTextKey;
    content->FromCostumeStatus = *from;
    content->ToCostumeStatus = *to;
}

void IdolCostumeSelectView::Return(int costumeId) {
    footerJump_ = false;
    ReturnView(ReceiveParam{costumeId, param_.SaveObject});
}

// -1 is also the CostumeID of an empty CostumeParam, so it tells the opener that no costume was
// chosen.
void IdolCostumeSelectView::OnClickViewReturn() { Return(-1); }

Routine IdolCostumeSelectView::OnTerminate() {
    co_await NextFrame();
    // Return clears the flag, so this runs when the player leaves by another route. The function
    // gets SaveObject, the opener's own state.
    if (footerJump_ && param_.FooterJumpFunc) co_await param_.FooterJumpFunc(param_.SaveObject);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::IdolCostumeSelectView, FIELDS(mDisplay), HANDLERS(OnSwipe))
