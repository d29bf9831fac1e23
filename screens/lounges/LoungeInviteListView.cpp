/*
 * Loads the player's lounge invitations from the server, shows them as rows and lets the player
 * accept, apply or decline. The ids stored on the previous visit are read before the list is
 * fetched and replaced afterwards, so rows can be compared with the old ids. The row buttons start
 * coroutines that run a dialog, then either leave for the lounge or fetch the list again.
 */
#include "screens/lounges/LoungeInviteListView.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "screens/community/ProducerRow.h"
#include "screens/lounges/LoungeCommonTextContent.h"
#include "screens/lounges/LoungeDetailArgs.h"
#include "screens/lounges/LoungeRow.h"
#include "screens/lounges/LoungeWays.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/ListFade.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra::Lumeth {

using PopupType = LoungeCommonTextContent::PopupType;
using Connection::LoungeApprovalType;

Routine LoungeInviteListView::OnInitialize() {
    constexpr auto Stamp = TimeUtility::NewIconTimeStampType::LoungeInvite;
    FitWidth(*Host()->Find("Body"));
    const DateTime now = TimeUtility::GetNowTime();
    // Must be read before the new ids are stored below, as RefreshElement marks a row as new when
    // its id is missing here. With "A,B," stored and B and C listed, C is new and "B,C," is
    // stored.
    known_ = Strings::Split(Preferences::GetString(PlayerPrefsKey::SeenLoungeInvitations), ",");
    co_await LoungeReload();
    TimeUtility::SetNewIconTimeStamp(Stamp, now);
    std::string listed;
    for (const LoungeStatus& lounge : lounges_) listed += lounge.lounge_id + ",";
    Preferences::SetString(PlayerPrefsKey::SeenLoungeInvitations, listed);
}

Routine LoungeInviteListView::LoungeReload() {
    lounges_ =
        (co_await ConnectionManager::Instance()->Require([](auto& connection) { return connection.GetLoungeInvitationList({}); }))->lounge_list;
    FadeFromLastList();
    irGoNothing->SetActive(lounges_.empty());
    scroll_->SetScrollItemVal(int(lounges_.size()));
    scroll_->ResetDisplay();
    co_await NextFrame();
}

void LoungeInviteListView::RefreshElement(int iElementIndex, int, Ref<SceneObject> iSelf) {
    // The cast turns a negative index into a huge one, so this single test covers both ends.
    if (size_t(iElementIndex) >= lounges_.size()) return;
    const LoungeStatus& lounge = lounges_[size_t(iElementIndex)];
    const auto row = Vyxo::GetGUI(iSelf);
    LoungeRow::Show(row, lounge, lounge.master_user_summary.last_login_date);
    // The handlers capture a copy of the lounge, because a reload replaces lounges_ while a row's
    // buttons still exist.
    row.GetGUI("ProfileButton").VyxoButton->SetOnClickEvent([this, lounge] { OnClickLoungeDetail(lounge); });
    ProducerRow::SetButton(row.GetGUI("FirstButton"), lounge.approval_type == LoungeApprovalType::Free ? "lounge_info_btn_00" : "lounge_info_btn_01",
                           [this, lounge] { StartRoutine(Join(lounge)); });
    ProducerRow::SetButton(row.GetGUI("SecondButton"), "lounge_member_pu_17", [this, lounge] { StartRoutine(Decline(lounge)); });
    // known_ stays unchanged during the visit, so the mark survives reloads.
    row.GetGUI("New").SetActive(!std::ranges::count(known_, lounge.lounge_id));
}

void LoungeInviteListView::OnClickLoungeDetail(const LoungeStatus& lounge) {
    LoungeDetailArgs details;
    details._detailType = LoungeDetailArgs::LoungeDetailType::InviteList;
    details._loungeStatus = lounge;
    JumpView(ViewType::LoungeDetailInfo, details);
}

// The lounge is taken by value, since the coroutine goes on after the click handler has returned.
Routine LoungeInviteListView::Join(LoungeStatus lounge) {
    const PopupType type = lounge.approval_type == LoungeApprovalType::Free ? PopupType::Join : PopupType::Apply;
    const LoungeActionResult result = co_await LoungeCommonTextContent::Run(type, lounge.lounge_id);
    // An application that still awaits approval doesn't end as Accepted, so it leads to a reload.
    if (result.endStatus == Connection::LoungeUserState::Accepted) JumpView(ViewType::LoungeTopCtrl);
    else co_await LoungeReload();
}

Routine LoungeInviteListView::Decline(LoungeStatus lounge) {
    co_await LoungeCommonTextContent::Run(PopupType::Remove, lounge.lounge_id);
    co_await LoungeReload();
}

void LoungeInviteListView::OnClickViewReturn() {
    const auto& stack = ViewManager::Instance()->GetViewStack();
    // back() needs a stack that isn't empty, hence the order of the two tests.
    if (!stack.empty() && stack.back() == Ovra::ViewType::LoungeTop) LoungeWays::ReturnToEntry();
    else ReturnView();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoungeInviteListView, FIELDS(scroll_, irGoNothing), HANDLERS(RefreshElement))
