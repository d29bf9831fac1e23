#include "screens/lounges/LoungeButton.h"

#include "catalog/ProfileUtility.h"
#include "frame/data/TextManager.h"
#include "screens/community/FriendCommonContent.h"
#include "screens/lounges/LoungeDetailArgs.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using Connection::LoungeUserState;

void LoungeButton::InitSetting(LoungeParameter lparam, FriendParameter param, FriendSort sort, ClickCallback iOnClickCallback) {
    LParam = std::move(lparam);
    Param = std::move(param);
    Sort = sort;
    onClickCallBack = std::move(iOnClickCallback);
    const bool isMember = LParam.loungeUserStatus == LoungeUserState::Accepted;
    Vyxo::GetGUI(this, "Text").SetPlainText(isMember ? LParam.loungeName : TextOf("profile_others_btn_00"));
}

void LoungeButton::OnClick() {
    if (LParam.loungeUserStatus != LoungeUserState::Accepted) {
        FriendCommonContent::ShowPopup(FriendCommonContent::PopupType::Lounge, Param, [told = onClickCallBack](int, const FriendActionResult& result) {
            if (told) told(result.Success ? 1 : 2);
        }, Sort);
        return;
    }
    if (onClickCallBack) onClickCallBack(3);
    if (!LParam.searchUserId.empty()) GameData::Instance()->dataSearchId = LParam.searchUserId;
    const auto self = ProfileUtility::GetSelf();
    if (self && self->lounge_id == LParam.loungeId) {
        ViewManager::Instance()->JumpView(ViewType::LoungeTopCtrl);
        return;
    }
    LoungeDetailArgs details{.Args1 = LParam.profileUserId};
    details._detailType = LoungeDetailArgs::LoungeDetailType::FriendList;
    details._loungeStatus.lounge_id = LParam.loungeId;
    ViewManager::Instance()->JumpView(ViewType::LoungeDetailInfo, details);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoungeButton, HANDLERS(OnClick))
