/*
 * Offers a player without a lounge the choices of the Menu enum and enables those that fit the
 * present state. That state is dataGetSelfLoungeReply_, taken from the screen's argument or else
 * from the server before SetButtons reads it. OnBeginView uses it to report a deleted lounge, and
 * OnMenuBtn uses it to show the lounge to which the player has applied.
 */
#include "screens/lounges/LoungeTopView.h"

#include "frame/data/TimeUtility.h"
#include "frame/popups/KeyPopup.h"
#include "net/ConnectionManager.h"
#include "screens/items/Navigator.h"
#include "screens/lounges/LoungeCreateContent.h"
#include "screens/lounges/LoungeDetailArgs.h"
#include "screens/lounges/LoungeWays.h"
#include "session/GameData.h"
#include "shell/popups/PopupUtility.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "wire/ErrorCodes.h"

namespace Ovra::Lumeth {

Routine LoungeTopView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    // LoungeTopCtrlView passes the reply it has just received, which saves a second request.
    if (const auto* known = Given<Connection::GetSelfLoungeReply>()) dataGetSelfLoungeReply_ = *known;
    else co_await GetSelfLounge();
    co_await UICharacter2d::CreateNavi(irNaviT_, UICharacter2d::enNAVI::RECEIVING);
    SetButtons();
}

Routine LoungeTopView::GetSelfLounge() {
    const TouchLock lock;
    // Being in no lounge is a normal state here, so the filter keeps that error from being treated
    // like others. The stored reply then stays empty, which means no application.
    const auto reply = co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetSelfLounge,
                                                                       [](int code) { return code != Connection::Error::LoungeUnattached; });
    if (reply) dataGetSelfLoungeReply_ = *reply;
}

void LoungeTopView::SetButtons() {
    const auto& [lounge, user] = dataGetSelfLoungeReply_;
    // An application to a deleted lounge doesn't count, so the player can create or join another
    // one at once.
    const bool hasApplied = user.lounge_user_state == Connection::LoungeUserState::Applying && !lounge.lounge_id.empty() && !lounge.is_deleted;
    // The index is the value of Menu, so the list set in the scene must follow the order of the
    // enum; at() throws if it is too short.
    const auto button = [this](Menu which) { return irButtonList_.at(size_t(which)); };
    const auto enable = [&](Menu which, bool isEnabled) {
        button(which)->SetEnable(isEnabled);
        for (const char* part : {"Icon", "Detail"}) Vyxo::GetGUI(button(which), part).SetAlpha(isEnabled ? 1 : 0.35f);
    };
    // Create and Join exclude Apply: while an application is pending, only Apply and Invite can be
    // used, and without one Apply is disabled.
    enable(Menu::Create, !hasApplied);
    enable(Menu::Join, !hasApplied);
    enable(Menu::Apply, hasApplied);
    // The mark needs an invitation later than the stored time; with equal times it stays off.
    const bool isNew = TimeUtility::GetNewIconTimeStamp(TimeUtility::NewIconTimeStampType::LoungeInvite) <
                       GameData::Instance()->GetLastUpdateDate(Connection::LastUpdateDateType::LoungeInvitation);
    if (isNew) button(Menu::Invite)->Host()->Find("New")->SetActive(true);
}

Routine LoungeTopView::OnBeginView() {
    const auto& lounge = dataGetSelfLoungeReply_.lounge;
    // The id is checked too, so that a player who had no lounge at all doesn't get this message.
    if (!lounge.lounge_id.empty() && lounge.is_deleted) KeyPopup::Show("common_popup_error_title", "lounge_error_03", MessagePopupButtonType::Ok);
    co_return;
}

Routine LoungeTopView::OnUpdateCoroutine() {
    // The greeting waits for this check, so that the voice doesn't talk over the slides.
    co_await PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::Lounge, {});
    Navigator::Speak(irNaviT_, SoundUtility::NaviVoice::Lounge1);
}

void LoungeTopView::OnMenuBtn(int iMenuId) {
    // The number comes from the button in the scene; one that matches no choice does nothing.
    switch (Menu(iMenuId)) {
        case Menu::Create: LoungeCreateContent::ShowPopup(); return;
        case Menu::Join: return JumpView(Ovra::ViewType::LoungeSearch);
        case Menu::Apply: {
            LoungeDetailArgs details;
            details._detailType = LoungeDetailArgs::LoungeDetailType::Applying;
            details._loungeStatus = dataGetSelfLoungeReply_.lounge;
            return JumpView(Ovra::ViewType::LoungeDetailInfo, details);
        }
        case Menu::Invite: return JumpView(Ovra::ViewType::LoungeInviteList);
        default: return;
    }
}

// Doesn't use ReturnView, which would open LoungeTopCtrlView from the view stack, and that leads right back here.
void LoungeTopView::OnClickViewReturn() { LoungeWays::Leave(); }

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoungeTopView, FIELDS(irNaviT_, irButtonList_), HANDLERS(OnMenuBtn))
