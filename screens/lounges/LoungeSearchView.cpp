/*
 * Searches for lounges by conditions or by id and shows the results, loading further pages as the
 * player reaches the end of the list. Conditions, results and the search to return to are kept
 * together in Last(), which the requests write and the rows, buttons and paging read. After a
 * request, _ParseItemParameter has to run so that the display matches that state.
 */
#include "screens/lounges/LoungeSearchView.h"

#include "net/ConnectionManager.h"
#include "screens/lounges/LoungeDetailArgs.h"
#include "screens/lounges/LoungeRow.h"
#include "screens/lounges/LoungeWays.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/ErrorCodes.h"

namespace Ovra::Lumeth {

using Connection::Error, Connection::GetLoungeListArgs;
using Connection::LoungeApprovalType, Connection::LoungeMoodType, Connection::LoungePlayStyleType;
using Connection::LoungeStatus;

// ---- searching ----

Routine LoungeSearchView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    // A search that is already stored is displayed again without a request.
    if (Last().given.has_value()) _ParseItemParameter();
    else co_await Load();
}

Routine LoungeSearchView::Load() {
    if (const auto* id = Given<std::string>()) {
        co_await _GetSearchLoungeFromId(*id);
    } else {
        const auto* given = Given<GetLoungeListArgs>();
        GetLoungeListArgs conditions = given ? *given : GetLoungeListArgs();
        // Conditions that come back from the condition screen may still carry the cursor of the
        // last search. Left in, it would start the new search in the middle of the results.
        conditions.cursor.clear();
        co_await _GetSearchLounge(conditions);
    }
    _ParseItemParameter();
    scroll_->SetScrollPosition(0);
    co_await NextFrame();
}

// If args has a cursor, adds the next page to the list.
Routine LoungeSearchView::_GetSearchLounge(GetLoungeListArgs args) {
    const TouchLock lock;
    const auto reply = co_await ConnectionManager::Instance()->Require([&](auto& connection) { return connection.GetLoungeList(args); });
    auto& [conditions, lounges, given] = Last();
    // An empty cursor asks for the first page, so the old results go. With a cursor, the reply is
    // appended: 20 lounges and a page of 20 make 40.
    if (args.cursor.empty()) lounges.clear();
    lounges.insert(lounges.end(), reply->lounge_list.begin(), reply->lounge_list.end());
    conditions = args;
    // The server's cursor replaces the one just used, so the next call continues after this page.
    // An empty one ends the paging.
    conditions.cursor = reply->cursor;
    given = conditions;
}

Routine LoungeSearchView::_GetSearchLoungeFromId(std::string id) {
    const TouchLock lock;
    // No error is shown for an unknown id.
    const auto reply = co_await ConnectionManager::Instance()->Require(
        [&](auto& connection) { return connection.GetLounge({.search_lounge_id = id}); }, [](int code) { return code != Error::LoungeNotFound; });
    // Stays empty for an unknown id, which then shows the notice for an empty list. The empty
    // cursor stored below keeps OnUpdate from asking for more pages.
    std::vector<LoungeStatus> found;
    if (reply) found = {reply->lounge};
    // With these conditions, IsRecommended returns false.
    Last() = {{LoungePlayStyleType::Freedom, LoungeMoodType::Freedom, LoungeApprovalType::Free, ""}, std::move(found), id};
}

bool LoungeSearchView::IsRecommended() {
    // The cursor plays no part, so a recommended list remains one after further pages.
    const auto& [style, mood, approval, cursor] = Last().conditions;
    return style == LoungePlayStyleType::None && mood == LoungeMoodType::None && approval == LoungeApprovalType::None;
}

void LoungeSearchView::_ParseItemParameter() {
    irGoNothing->SetActive(Last().lounges.empty());
    // Exactly one of the two buttons is visible. A recommended list with entries can be updated;
    // an empty list or another search offers the recommendations.
    irRecommendButton->SetActive(Last().lounges.empty() || !IsRecommended());
    irUpdateButton->SetActive(!Last().lounges.empty() && IsRecommended());
    scroll_->SetScrollItemVal(int(Last().lounges.size()));
    scroll_->ResetDisplay();
}

// ---- further pages ----

// A page that failed to load is requested again when the list moves.
void LoungeSearchView::OnUpdate() {
    const float position = scroll_->GetScrollPosition();
    // Stores the new position and compares it with the old one. Moving from 1150 to a maximum of
    // 1200 requests a page, while resting at 1200 doesn't request one each frame.
    const bool hasMoved = std::exchange(lastPosition_, position) != position;
    // A maximum of 0 means that there is nothing to scroll, and without the first test such a list
    // would count as being at its end.
    const bool isAtEnd = scroll_->MaxScrollPosition() > 0 && position >= scroll_->MaxScrollPosition();
    // page_ prevents a second request with the same cursor, which would add the same lounges
    // twice.
    if (hasMoved && isAtEnd && !page_.IsRunning() && !Last().conditions.cursor.empty()) page_ = StartRoutine(Reload());
}

Routine LoungeSearchView::Reload() {
    // The stored conditions include the cursor, so this adds a page. The scroll position isn't
    // set, unlike in ProducerUpdate.
    co_await _GetSearchLounge(Last().conditions);
    _ParseItemParameter();
}

Routine LoungeSearchView::ProducerUpdate() {
    GetLoungeListArgs args = Last().conditions;
    // Clears the cursor in the copy only. Last() keeps its values until the reply arrives.
    args.cursor.clear();
    co_await _GetSearchLounge(args);
    _ParseItemParameter();
    scroll_->SetScrollPosition(0);
}

// ---- rows and buttons ----

void LoungeSearchView::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    if (size_t(iElementIndex) >= Last().lounges.size()) return;
    const LoungeStatus& lounge = Last().lounges[size_t(iElementIndex)];
    const auto row = Vyxo::GetGUI(iElementObject);
    LoungeRow::Show(row, lounge, lounge.last_login_date);
    // Captures a copy, since a new search clears the list that lounge refers to.
    row.GetGUI("ProfileButton").VyxoButton->SetOnClickEvent([this, lounge] { OnClickLoungeDetail(lounge); });
}

void LoungeSearchView::OnClickLoungeDetail(const LoungeStatus& lounge) {
    LoungeDetailArgs details;
    details._detailType = LoungeDetailArgs::LoungeDetailType::SearchList;
    details._loungeStatus = lounge;
    JumpView(Ovra::ViewType::LoungeDetailInfo, details);
}

void LoungeSearchView::OnClickUpdate() { StartRoutine(ProducerUpdate()); }
void LoungeSearchView::OnClickSearch() { JumpView(Ovra::ViewType::LoungeSearchCondition, Last().conditions); }

void LoungeSearchView::OnClickRecommend() {
    // Removes the id or conditions that the view was opened with, as Load would otherwise repeat
    // that search.
    JumpParam = {};
    StartRoutine(Load());
}

void LoungeSearchView::OnClickViewReturn() {
    // Recommendations lead back to the entry. Other searches hand their id or conditions to the
    // previous view, so the condition screen can fill them in again.
    if (IsRecommended()) LoungeWays::ReturnToEntry();
    else ReturnView(Last().given);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoungeSearchView, FIELDS(scroll_, irGoNothing, irRecommendButton, irUpdateButton),
         HANDLERS(OnClickUpdate, OnClickSearch, OnClickRecommend, RefreshElement))
