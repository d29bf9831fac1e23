/*
 * Shows the accepted members or the applicants of one lounge, depending on the chosen tab, and
 * offers the master actions on the other users. Both lists are fetched together, then TabRefresh
 * sorts the visible one and sizes the scroll list, whose rows are filled by index. Sort key,
 * direction and tab are kept in Chosen(). When the server says that the player no longer belongs
 * to a lounge, CancelView stops the remaining steps. An action that went through to the server
 * fetches everything again.
 */
#include "screens/lounges/LoungeMemberListView.h"

#include <algorithm>

#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "screens/community/ProducerRow.h"
#include "screens/lounges/LoungeWays.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/ListFade.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/ErrorCodes.h"

namespace Ovra::Lumeth {

using Connection::LoungeUserState;
using Vyxo::GetGUI;
// OnInitialize reads this stamp and TabRefresh writes it, so both must use the same type.
constexpr auto Stamp = TimeUtility::NewIconTimeStampType::LoungeRequest;

// ---- what the server tells ----

Routine LoungeMemberListView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    pRankSpritePack_ = SpritePack::Load("PRankSpritePack");
    // The lounge must be known before GetMember runs, because its id is part of both requests.
    if (const auto* known = Given<Connection::LoungeStatus>()) myLoungeStatus_ = *known;
    else co_await _CheckLounge();
    if (!CancelView) co_await GetMember();
    if (CancelView) co_return;
    GetGUI(goName).SetText(myLoungeStatus_.name);
    // Read before TabRefresh, which may overwrite the stamp. In the other order, opening the view
    // on the applicants' tab would make all of them look old.
    newDate_ = TimeUtility::GetNewIconTimeStamp(Stamp);
    bTabNew_ = std::ranges::any_of(applicants_, [this](const FriendParameter& who) { return IsNew(who); });
    vyxoTabGroup->Select(Chosen().tab);
    goOrderButton->SetOn(Chosen().type == OrderType::ASC);
    TabRefresh(true);
}

Routine LoungeMemberListView::OnBeginView() {
    using Menu = LoungeSideMenu;
    // MemberReload and the profile buttons use sideMenu_, so it has to be set before either runs.
    sideMenu_ = Menu::Open(irSideBlueprint.Get(), Host(), Menu::StartType::Open, Menu::ButtonType::NoMember, myLoungeStatus_);
    sideMenu_->MasterCallback = [this] { StartRoutine(MemberReload()); };
    co_return;
}

// An application made exactly at newDate_ counts as seen.
bool LoungeMemberListView::IsNew(const FriendParameter& applicant) const { return newDate_ < TimeUtility::GetDateTime(applicant.actionDate); }

bool LoungeMemberListView::GetError(int eCode) {
    // True leaves the other codes to the usual error handling.
    if (eCode != Connection::Error::LoungeUnattached) return true;
    CancelView = true;  // the remaining calls are skipped
    return LoungeWays::GetError(eCode);
}

// Both replies are collected in local variables first. If either request cancels the view, the
// lists and their date keep their old values together.
Routine LoungeMemberListView::GetMember() {
    const TouchLock lock;
    auto members = co_await GetUserList(LoungeUserState::Accepted);
    // Taken before the applicants are requested. Somebody who applies while the request is running
    // gets a later date and is still new on the next visit, even if this reply lacks them.
    const DateTime now = TimeUtility::GetNowTime();
    auto applicants = co_await GetUserList(LoungeUserState::Applying);
    if (CancelView) co_return;
    members_ = std::move(members);
    applicants_ = std::move(applicants);
    applicantsDate_ = now;
}

RoutineOf<std::vector<FriendParameter>> LoungeMemberListView::GetUserList(LoungeUserState state) {
    std::vector<FriendParameter> list;
    if (CancelView) co_return list;
    // The lambda can refer to state because the coroutine's frame keeps the parameter while it
    // waits.
    const auto reply = co_await ConnectionManager::Instance()->Require(
        [&](auto& connection) { return connection.GetLoungeUserList({myLoungeStatus_.lounge_id, state}); },
        [this](int code) { return GetError(code); });
    if (!reply) co_return list;
    for (const auto& user : reply->lounge_user_list) {
        list.emplace_back(user.user_summary, user.lounge_user_id).actionDate = user.create_date;
        // Takes the master from the fresh list, so the master's mark and the action buttons don't
        // depend on an older summary.
        if (user.is_master) myLoungeStatus_.master_user_summary = user.user_summary;
    }
    co_return list;
}

Routine LoungeMemberListView::_CheckLounge() {
    if (CancelView) co_return;
    const TouchLock lock;
    const auto reply =
        co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetSelfLounge, [this](int code) { return GetError(code); });
    // Without a reply, the previous status stays.
    if (reply) myLoungeStatus_ = reply->lounge;
}

// If GetMember finds that the player has left the lounge, _CheckLounge returns at once and nothing
// is redrawn.
Routine LoungeMemberListView::MemberReload() {
    co_await GetMember();
    co_await _CheckLounge();
    if (CancelView) co_return;
    sideMenu_->SetLounge(myLoungeStatus_);
    FadeFromLastList();
    TabRefresh(true);
}

// ---- tabs and order ----

void LoungeMemberListView::OnClickTab() {
    Chosen().tab = vyxoTabGroup->SelectToggleID;
    TabRefresh(false);
    scroll_->SetScrollPosition(0);
}

// init is false only when the player clicks a tab. Sorting and reloading pass true, so they don't
// count as having looked at the applicants.
void LoungeMemberListView::TabRefresh(bool init) {
    // Stores the time of the fetch, not of the click, as later applications aren't in the list
    // yet.
    if (!IsMemberTab()) TimeUtility::SetNewIconTimeStamp(Stamp, applicantsDate_);
    else if (!init) bTabNew_ = false;  // the player comes from the tab of applicants, and has seen them
    irNewTab->SetActive(bTabNew_ && IsMaster() && !applicants_.empty());
    // A reference, so the sort changes the list itself and RefreshMemberElement finds the same
    // order by index.
    auto& list = IsMemberTab() ? members_ : applicants_;
    SortFriends(list, Chosen().sort, Chosen().type == OrderType::ASC, FriendDate::Registered);
    goSortButton->SetText(FriendSortKey(Chosen().sort, FriendDate::Registered));
    goSortButton->Refresh();
    ShowFriendOrder(*goOrderButton, Chosen().sort);
    goNothing->SetActive(list.empty());
    const auto counter = GetGUI(goCounter);
    counter.GetGUI("Title").SetText(TextOf("lounge_member_09"));
    // Counts the members on both tabs, because applicants don't take up places.
    counter.GetGUI("Text").SetText(TextOf("common_value_0s1", int(members_.size()), myLoungeStatus_.lounge_user_limit_count));
    scroll_->SetScrollItemVal(int(list.size()));
    scroll_->ResetDisplay();
}

void LoungeMemberListView::OnClickSort() {
    // The popup starts from the present key, and the list is sorted again only when the callback
    // delivers a choice.
    FriendSortContent::ShowPopup(Chosen().sort, FriendDate::Registered, [this](FriendSort chosen) {
        Chosen().sort = chosen;
        TabRefresh(true);
        scroll_->SetScrollPosition(0);
    });
}

void LoungeMemberListView::OnClickOrder() {
    // On means ascending, which matches how OnInitialize sets the toggle.
    Chosen().type = goOrderButton->IsOn ? OrderType::ASC : OrderType::DESC;
    TabRefresh(true);
    scroll_->SetScrollPosition(0);
}

// ---- rows ----

void LoungeMemberListView::RefreshMemberElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    const auto& list = IsMemberTab() ? members_ : applicants_;
    if (size_t(iElementIndex) >= list.size()) return;
    const FriendParameter& who = list[size_t(iElementIndex)];
    const auto row = GetGUI(iElementObject);
    ProducerRow::ShowWho(row, who, *pRankSpritePack_);
    ProducerRow::ShowComment(row, who.comment);
    ProducerRow::ShowSortStatus(row, who, Chosen().sort, FriendDate::Registered);
    row.GetGUI("LoungeButton").SetActive(false);
    // Once bTabNew_ is cleared by a switch back to the members, the rows lose their marks too,
    // though newDate_ is unchanged.
    row.GetGUI("New").SetActive(!IsMemberTab() && IsMaster() && bTabNew_ && IsNew(who));
    row.GetGUI("Master").SetActive(IsMemberTab() && who.user_id == myLoungeStatus_.master_user_summary.user_id);
    // Captures the id by value, because sorting or reloading moves or replaces the entry that who
    // refers to.
    row.GetGUI("ProfileButton").VyxoButton->SetOnClickEvent([this, id = who.user_id] {
        // The jump is handed over as a callback of the side menu's removal instead of being made
        // here.
        sideMenu_->DestroySideMenu([this, id] { JumpView(ViewType::Profile, id); });
    });
    ShowActions(row, who);
}

void LoungeMemberListView::ShowActions(const Vyxo::VyxoGUI& row, const FriendParameter& who) {
    const auto first = row.GetGUI("FirstButton"), second = row.GetGUI("SecondButton");
    // The master gets no buttons on their own row, so they can't kick themselves or hand the
    // lounge to themselves.
    const bool isShown = IsMaster() && who.user_id != myLoungeStatus_.master_user_summary.user_id;
    first.SetActive(isShown);
    second.SetActive(isShown);
    if (!isShown) return;
    // The tab decides the pair of actions: kick and hand over for a member, approve and reject for
    // an applicant.
    SetAction(first, IsMemberTab() ? "lounge_member_btn_00" : "lounge_member_pu_12", IsMemberTab() ? PopupType::Kick : PopupType::Approval, who);
    SetAction(second, IsMemberTab() ? "lounge_member_btn_01" : "lounge_member_pu_17", IsMemberTab() ? PopupType::MasterAssingn : PopupType::Reject,
              who);
}

void LoungeMemberListView::SetAction(const Vyxo::VyxoGUI& button, const char* textKey, PopupType type, const FriendParameter& who) {
    // Copies the user into the handler, which may run after the lists have been replaced.
    ProducerRow::SetButton(button, textKey, [this, type, who] { StartRoutine(Act(type, who)); });
}

Routine LoungeMemberListView::Act(PopupType type, FriendParameter who) {
    const LoungeActionResult result = co_await LoungeCommonContent::Run(type, std::move(who), Chosen().sort);
    // Without endTransmission the lists are kept and no request is made.
    if (result.endTransmission) co_await MemberReload();
}

void LoungeMemberListView::OnClickViewReturn() { JumpView(ViewType::LoungeChatTop); }

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoungeMemberListView,
         FIELDS(goName, goNothing, goCounter, irSideBlueprint, irNewTab, goSortButton, goOrderButton, scroll_, vyxoTabGroup),
         HANDLERS(OnClickTab, OnClickSort, OnClickOrder, RefreshMemberElement))
