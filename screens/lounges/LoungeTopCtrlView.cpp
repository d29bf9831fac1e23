/*
 * Finds out the player's lounge state and moves on to the matching screen. OnInitialize cancels
 * this view on both of its paths: with a popup if the cached settings switch the lounges off, else
 * after CheckLounge has filled loungeArg_ and chosen defaultNextView_. OpenNextScreen then makes
 * the jump and hands the reply over.
 */
#include "screens/lounges/LoungeTopCtrlView.h"

#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "shell/views/ViewManager.h"
#include "wire/Account.h"
#include "wire/ErrorCodes.h"

namespace Ovra::Lumeth {

using Connection::LoungeUserState;

Routine LoungeTopCtrlView::OnInitialize() {
    const auto settings = connection_->GetSettingFromCache();
    // Without cached settings, the lounges count as enabled.
    if (settings && !settings->game_setting.enable_lounge) {
        CancelView = true;
        TellMaintenance();
        co_return;
    }
    if (const bool* isReturn = Given<bool>()) returnFlg_ = *isReturn;
    co_await CheckLounge();
    CancelView = true;
    // Started rather than awaited, since it waits for the end of the very change of screens that
    // this routine belongs to.
    StartRoutine(OpenNextScreen());
}

void LoungeTopCtrlView::TellMaintenance() {
    MessagePopupParam popup{.ButtonType = MessagePopupButtonType::Custom,
                            .CustomButtonList = {{.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = "common_popup_btn_title"}},
                            .Title = TextOf("common_popup_error_title"),
                            .Message = TextOf("lounge_maintenance")};
    PopupManager::Instance()->ShowMessagePopup(std::move(popup), nullptr, [](PopupAnswer) { GeneralUtility::JumpTitle(); });
}

Routine LoungeTopCtrlView::CheckLounge() {
    const auto manager = ConnectionManager::Instance();
    const auto reply =
        co_await manager->Require(&Connection::ServerCalls::GetSelfLounge, [](int code) { return code != Connection::Error::LoungeUnattached; });
    // A player without a lounge leaves loungeArg_ at its defaults; the empty lounge_id then leads
    // to LoungeTop.
    if (reply) loungeArg_ = *reply;
    const auto& lounge = loungeArg_.lounge;
    // The server is told to drop the membership, but loungeArg_ still holds the deleted lounge,
    // from which LoungeTopView knows that it must tell the player.
    if (lounge.is_deleted) co_await manager->Request(&Connection::ServerCalls::LeaveLounge);
    else if (!lounge.lounge_id.empty() && loungeArg_.lounge_user.lounge_user_state == LoungeUserState::Accepted)
        defaultNextView_ = Ovra::ViewType::LoungeChatTop;
}

// Waits for the end of this change of screens, since ReturnView does nothing until then.
Routine LoungeTopCtrlView::OpenNextScreen() {
    co_await Until([] { return !ViewManager::Instance()->IsChanging(); });
    // ReturnView goes to what is on the view stack, so LoungeTop is put there first.
    if (returnFlg_ && defaultNextView_ == Ovra::ViewType::LoungeTop) {
        ViewManager::Instance()->SetViewStack({Ovra::ViewType::LoungeTop});
        ReturnView(loungeArg_);
    } else {
        JumpView(defaultNextView_, loungeArg_);
    }
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoungeTopCtrlView)
