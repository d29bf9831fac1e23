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
    const auto settings = mConnection->GetSettingFromCache();
    if (settings && !settings->game_setting.enable_lounge) {
        CancelView = true;
        TellMaintenance();
        co_return;
    }
    if (const bool* isReturn = Given<bool>()) iReutrnFlg = *isReturn;
    co_await CheckLounge();
}

void LoungeTopCtrlView::TellMaintenance() {
    const auto texts = TextManager::Instance();
    MessagePopupParam popup{.ButtonType = MessagePopupButtonType::Custom,
                            .CustomButtonList = {{.ID = 1, .Type = PopupButtonType::Red, .TextKey = "common_popup_btn_title"}},
                            .Title = texts->GetText("common_popup_error_title"),
                            .Message = texts->GetText("lounge_maintenance")};
    PopupManager::Instance()->ShowMessagePopup(std::move(popup), nullptr, [](int) { GeneralUtility::JumpTitle(); });
}

Routine LoungeTopCtrlView::CheckLounge() {
    constexpr uint32_t self = Connection::Connection::MakeCacheFlag::Self;
    const auto manager = ConnectionManager::Instance();
    co_await manager->Require<Connection::GetSelfLoungeReply>([](auto& connection) { return connection.GetSelfLounge(); }, self,
                                                              [this](auto& reply) { loungeArg = reply; },
                                                              [](int code) { return code != Connection::Error::LoungeUnattached; });
    const auto& lounge = loungeArg.lounge;
    if (lounge.is_deleted) co_await manager->Request<Connection::LeaveLoungeReply>([](auto& connection) { return connection.LeaveLounge(); }, self);
    else if (!lounge.lounge_id.empty() && loungeArg.lounge_user.lounge_user_state == LoungeUserState::Accepted) defaultNextView_ = Ovra::ViewType::LoungeChatTop;
}

Routine LoungeTopCtrlView::OnUpdateCoroutine() {
    co_await NextFrame();
    if (iReutrnFlg && defaultNextView_ == Ovra::ViewType::LoungeTop) {
        ViewManager::Instance()->SetViewStack({Ovra::ViewType::LoungeTop});
        ReturnView(loungeArg);
    } else {
        JumpView(defaultNextView_, loungeArg);
    }
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoungeTopCtrlView)
