/*
 * Labels the button by the producer's lounge state and acts on the same state when clicked.
 * InitSetting has to come first, since OnClick works on the copies it stores. A click ends in a
 * message, an invitation popup or a jump to a lounge view.
 */
#include "screens/lounges/LoungeButton.h"

#include "catalog/ProfileUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/KeyPopup.h"
#include "screens/community/FriendCommonContent.h"
#include "screens/lounges/LoungeDetailArgs.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using Connection::LoungeUserState;

void LoungeButton::InitSetting(LoungeParameter lparam, FriendParameter param, FriendSort sort, ClickCallback iOnClickCallback) {
    lParam_ = std::move(lparam);
    param_ = std::move(param);
    sort_ = sort;
    onClickCallBack_ = std::move(iOnClickCallback);
    const bool isMember = lParam_.loungeUserStatus == LoungeUserState::Accepted;
    Vyxo::GetGUI(this, "Text").SetPlainText(isMember ? lParam_.loungeName : TextOf("profile_others_btn_00"));
}

void LoungeButton::OnClick() {
    const auto self = ProfileUtility::GetSelf();
    if (lParam_.loungeUserStatus != LoungeUserState::Accepted) {
        // A player without a lounge has nothing to invite to and gets a message instead. If the
        // player's own profile isn't there, the invitation popup opens all the same.
        if (self && self->lounge_user_state != LoungeUserState::Accepted) {
            KeyPopup::Show("", "ld_connection_error_message_lounge_none", MessagePopupButtonType::Ok);
            return;
        }
        FriendCommonContent::Start(
            FriendCommonContent::PopupType::Lounge, param_,
            [told = onClickCallBack_](const FriendActionResult& result) {
                if (result.Success) GameData::Instance()->dataRecommendUserListReply = nullptr;  // the producer may have joined at once
                if (told) told(result.Success ? Invited : NotInvited);
            },
            sort_);
        return;
    }
    // The listener hears of the click before either jump below.
    if (onClickCallBack_) onClickCallBack_(Opens);
    if (!lParam_.searchUserId.empty()) GameData::Instance()->dataSearchId = lParam_.searchUserId;
    // The player's own lounge has its own view; another lounge opens in the detail view, which
    // gets the lounge's id.
    if (self && self->lounge_id == lParam_.loungeId) {
        ViewManager::Instance()->JumpView(ViewType::LoungeTopCtrl);
        return;
    }
    LoungeDetailArgs details{.Args1 = lParam_.profileUserId};
    details._detailType = LoungeDetailArgs::LoungeDetailType::FriendList;
    details._loungeStatus.lounge_id = lParam_.loungeId;
    ViewManager::Instance()->JumpView(ViewType::LoungeDetailInfo, details);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoungeButton, HANDLERS(OnClick))
