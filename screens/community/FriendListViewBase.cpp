/*
 * Loads, sorts and draws a list of producers: friends, sent requests or received requests.
 * GetFriend fetches the reply into dataFriendList_, _ParseItemParameter turns the entries that
 * Source() picks from it into rows, and ChangeSortType sorts these and resets the scroll, for
 * which RefreshElement fills in a row. The subclasses supply the source, the counter text and the
 * two action buttons. After an action that wasn't cancelled, the list is either loaded again or,
 * for an answered request, corrected in place.
 */
#include "screens/community/FriendListViewBase.h"

#include <algorithm>

#include "catalog/ProfileUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "screens/community/ProducerRow.h"
#include "screens/community/SendCommentContent.h"
#include "screens/lounges/LoungeParameter.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/ListFade.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using Stamp = TimeUtility::NewIconTimeStampType;
using Vyxo::GetGUI;
using Vyxo::VyxoGUI;

namespace {

// The limit reads 0 if the player's own profile isn't available.
std::string FriendCountText(int count) {
    const auto self = ProfileUtility::GetSelf();
    return TextOf("community_f_list_03", count, self ? self->max_friend : 0);
}

}  // namespace

// ---- the list ----

Routine FriendListViewBase::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    pRankSpritePack_ = SpritePack::Load("PRankSpritePack");
    // Has to finish before the rows are built, because Source() points into the reply.
    co_await GetFriend();
    _ParseItemParameter();
    // The toggle takes over the remembered direction here; later OnClickOrder copies it the other
    // way.
    goOrderButton->IsOn = Chosen().isAscending;
    ChangeSortType();
}

// Marks the entries that are new since the previous visit. A visit counts only if the list could be loaded.
Routine FriendListViewBase::OpenWithMarks(Stamp kind) {
    // Read before the rows are first drawn, because MarkNew compares with it.
    newDate_ = TimeUtility::GetNewIconTimeStamp(kind);
    // Taken before the request goes out, so that an entry that arrives while the list is loading
    // is still later than the stored time and gets its mark on the next visit.
    const DateTime now = TimeUtility::GetNowTime();
    // The qualified name switches off virtual dispatch. A plain OnInitialize() would run the
    // subclass's override, which calls OpenWithMarks again without end.
    co_await FriendListViewBase::OnInitialize();
    TimeUtility::SetNewIconTimeStamp(kind, now);
}

Routine FriendListViewBase::GetFriend() {
    // A local of the coroutine, so it is held across the wait for the reply and released when
    // GetFriend ends.
    const TouchLock lock;
    dataFriendList_ = *co_await ConnectionManager::Instance()->Require([this](auto& connection) { return connection.GetFriendList({listed_}); });
}

// Keeps the old rows until the new reply is there. Unlike a change of order, it doesn't move the
// scroll to the top.
Routine FriendListViewBase::FriendReload() {
    co_await GetFriend();
    FadeFromLastList();
    _ParseItemParameter();
    ChangeSortType();
}

void FriendListViewBase::_ParseItemParameter() {
    friendParameters_.clear();
    for (const Connection::FriendStatus& known : Source()) {
        FriendParameter& row = friendParameters_.emplace_back(known.target_user, "");
        // MarkNew reads this date, and so does the sort by date in the two request lists. The
        // friend list sorts by create_date instead.
        row.actionDate = listed_ == Connection::FriendState::Accepted ? known.accept_date : known.apply_date;
    }
    ShowControls();
    ShowCounter();
}

void FriendListViewBase::ShowControls() {
    const bool isEmpty = friendParameters_.empty();
    goNothing->SetActive(isEmpty);
    goSortButton->SetEnable(!isEmpty);
    goOrderButton->SetEnable(!isEmpty);
}

void FriendListViewBase::ShowCounter() { GetGUI(goCounter).SetText(CounterText()); }

// The rows keep their order, so no new sort is needed. The counter isn't updated. userId must not
// refer to a string inside friendParameters_, because erase_if moves rows while it still compares
// with it.
void FriendListViewBase::Remove(const std::string& userId) {
    FadeFromLastList();
    std::erase_if(friendParameters_, [&](const FriendParameter& row) { return row.user_id == userId; });
    ShowControls();
    scroll_->SetScrollItemVal(int(friendParameters_.size()));
    scroll_->ResetDisplay();
}

// ---- order ----

void FriendListViewBase::ChangeSortType() {
    // A copy of the remembered order, so changing these names wouldn't store anything.
    const auto [sort, isAscending] = Chosen();
    SortFriends(friendParameters_, sort, isAscending, date_);
    // None has no text key, so the button keeps its present text.
    if (sort != FriendSort::None) goSortButton->SetText(FriendSortKey(sort, date_));
    goSortButton->Refresh();
    ShowFriendOrder(*goOrderButton, sort);
    scroll_->SetScrollItemVal(int(friendParameters_.size()));
    scroll_->ResetDisplay();
}

void FriendListViewBase::OnClickSort() {
    FriendSortContent::ShowPopup(Chosen().sort, date_, [this](FriendSort chosen) {
        // Chosen() returns a reference, so this stores the choice in the remembered order, from
        // which ChangeSortType then reads it.
        Chosen().sort = chosen;
        ChangeSortType();
        scroll_->SetScrollPosition(0);
    });
}

void FriendListViewBase::OnClickOrder() {
    Chosen().isAscending = goOrderButton->IsOn;
    ChangeSortType();
    scroll_->SetScrollPosition(0);
}

// ---- rows ----

void FriendListViewBase::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // The cast turns a negative index into a huge one, so this single test rejects -1 as well as
    // an index past the end.
    if (size_t(iElementIndex) >= friendParameters_.size()) return;
    const FriendParameter& who = friendParameters_[size_t(iElementIndex)];
    const auto row = GetGUI(iElementObject);
    ProducerRow::ShowWho(row, who, *pRankSpritePack_);
    ProducerRow::ShowComment(row, who.comment);
    ProducerRow::ShowSortStatus(row, who, Chosen().sort, date_);
    // The list of sent requests passes on the chosen order; the other two pass Plv whatever the
    // player has chosen.
    const FriendSort sort = listed_ == Connection::FriendState::Sent ? Chosen().sort : FriendSort::Plv;
    ProducerRow::ShowLounge(row, who, sort, LoungeTransition::UserList, [this] { StartRoutine(FriendReload()); });
    // The id is copied because who refers to an element of friendParameters_, which a reload
    // clears.
    row.GetGUI("ProfileButton").VyxoButton->SetOnClickEvent([this, id = who.user_id] { JumpView(ViewType::Profile, id); });
    ShowActions(row, who);
}

// With newDate_ at 10:00, an entry of 10:05 is marked and one of exactly 10:00 isn't.
void FriendListViewBase::MarkNew(const VyxoGUI& row, const FriendParameter& who) const {
    row.GetGUI("New").SetActive(newDate_ < TimeUtility::GetDateTime(who.actionDate));
}

// Hands over the list's chosen order, which would otherwise default to LP.
void FriendListViewBase::ShowAction(PopupType type, const FriendParameter& who, DoneCallback onDone) {
    FriendCommonContent::Start(type, who, std::move(onDone), Chosen().sort);
}

// ---- friends ----

Routine FriendListView::OnInitialize() { return OpenWithMarks(Stamp::Friend); }

std::string FriendListView::CounterText() const { return FriendCountText(int(friendParameters_.size())); }

void FriendListView::ShowActions(const VyxoGUI& row, const FriendParameter& who) {
    MarkNew(row, who);
    ProducerRow::SetButton(row.GetGUI("FirstButton"), "community_f_list_01", [who] { SendCommentContent::ShowPopup(who); });
    // who is captured by value: the row it came from may be gone by the time of the click.
    ProducerRow::SetButton(row.GetGUI("SecondButton"), "community_f_list_02", [this, who] {
        ShowAction(PopupType::Remove, who, [this](const FriendActionResult& result) {
            // Success isn't looked at, so the list is also loaded again after a failed action.
            if (result.endTransmission) StartRoutine(FriendReload());
        });
    });
}

// ---- requests that the player has sent ----

std::string ApplyingListView::CounterText() const {
    // Counts the rows and, unlike the other two lists, shows no maximum.
    return TextOf("community_f_apply_03", int(friendParameters_.size())) + TextOf("common_fan_001", "");
}

// Sets no new marks; accordingly this list doesn't override OnInitialize and stores no time of
// visit.
void ApplyingListView::ShowActions(const VyxoGUI& row, const FriendParameter& who) {
    ProducerRow::SetButton(row.GetGUI("FirstButton"), "community_f_apply_01", [who] { SendCommentContent::ShowPopup(who); });
    ProducerRow::SetButton(row.GetGUI("SecondButton"), "community_f_apply_02", [this, who] {
        ShowAction(PopupType::Cancel, who, [this](const FriendActionResult& result) {
            if (result.endTransmission) StartRoutine(FriendReload());
        });
    });
}

// ---- requests that the player has received ----

Routine PendingListView::OnInitialize() { return OpenWithMarks(Stamp::FriendRequest); }

// The rows here are requests, so the number of friends has to come from the reply.
std::string PendingListView::CounterText() const { return FriendCountText(dataFriendList_.current_friend_count); }

void PendingListView::ShowActions(const VyxoGUI& row, const FriendParameter& who) {
    MarkNew(row, who);
    ProducerRow::SetButton(row.GetGUI("FirstButton"), "community_f_pend_01", [this, who] { Answer(PopupType::Approval, who); });
    ProducerRow::SetButton(row.GetGUI("SecondButton"), "community_f_pend_02", [this, who] { Answer(PopupType::Reject, who); });
}

// A successful answer is applied locally, without another request to the server. After a failure
// the rows may be out of date, so the list is loaded again.
void PendingListView::Answer(PopupType type, const FriendParameter& who) {
    ShowAction(type, who, [this, type, id = who.user_id](const FriendActionResult& result) {
        if (!result.endTransmission) return;
        if (!result.Success) {
            StartRoutine(FriendReload());
            return;
        }
        // Approving with 12 friends makes it 13, refusing leaves 12. It has to happen before
        // ShowCounter, which reads this number.
        if (type == PopupType::Approval) ++dataFriendList_.current_friend_count;
        Remove(id);
        ShowCounter();
    });
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::FriendListViewBase, FIELDS(goSortButton, goOrderButton, scroll_, goNothing, goCounter),
         HANDLERS(OnClickSort, OnClickOrder, RefreshElement))
DESCRIBE(Ovra::Lumeth::FriendListView)
DESCRIBE(Ovra::Lumeth::ApplyingListView)
DESCRIBE(Ovra::Lumeth::PendingListView)
