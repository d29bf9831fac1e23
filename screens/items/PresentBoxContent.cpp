/*
 * Runs the present box: a paged list of presents with order and filter, and two histories on a
 * second panel. Replies from the server are gathered in the data members, turned into rows of
 * PresentParameter, and drawn by the Refresh handlers, which the scroll lists call with an index.
 * Each reply also brings a cursor, which asks for the following page and is empty when there is
 * none. Changing order or filter starts again from the first page, whereas scrolling to the end
 * appends to what is there.
 */
#include "screens/items/PresentBoxContent.h"

#include "assets/SpriteAssetManager.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "shell/views/UIFooter.h"
#include "shell/views/UIManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "ui/lists/ListFade.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

namespace {

// Used for presents and for their history; the gasha history is requested without a limit of its
// own.
constexpr int PageSize = 100;

}  // namespace

// ---- opening ----

void PresentBoxContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // No cursor is set, so the first request fetches the first page, newest first.
    presentListArgs_ = {.limit = PageSize, .is_sort_asc = false};
    presentSortParam_ = {};
    typeSpritePack_ = SpritePack::Load("IdolTypeSpritePack");
    const auto tell = [](const Ref<SceneObject>& panel, std::string_view textKey, std::string_view limitKey) {
        Vyxo::GetGUI(panel, "Description").SetText(TextOf(textKey, LocalData::Instance()->GetInt(std::string(limitKey), -1)));
    };
    tell(goPrensentPanel, "present_09", "param_present_receive_max");
    tell(goPrensentHistoryPanel, "present_10", "param_present_history_max");
    ChangePanel(true);
    // Whether the box is empty is unknown until the first reply, so the message stays hidden;
    // RefreshPresentElement decides on it later.
    goPrensentNoMsg->SetActive(false);
    FillOrClose(Appear());
}

Routine PresentBoxContent::Appear() {
    const WindowLock lock(Window);
    const TouchLock screenLock;
    co_await GetPresent(presentListArgs_);
    // A page can come back empty and still carry a cursor. One more page is then requested, so
    // that the box does not open with an empty list while presents follow.
    if (dataPresentList_.present_list.empty() && !presentListArgs_.cursor.empty()) co_await GetPresent(presentListArgs_);
    RefreshPresentElement();
}

void PresentBoxContent::Terminate() {
    if (const auto frame = UIManager::Instance()) frame->Footer->Refresh();
    SpriteAssetManager::RemoveFromCacheAll();
}

// ---- the list ----

// A new order or filter takes effect only when its list arrives. If another request was sent in the meantime, the reply is ignored.
Routine PresentBoxContent::GetPresent(Connection::GetPresentListArgs args) {
    // Each request takes a number, and a reply counts only if no later one was sent. With request
    // 1 still under way, sending request 2 sets asked_ to 2, so reply 1 finds 1 != 2 and changes
    // nothing. The arguments are stored after this test to keep them in step with the list.
    const int turn = ++asked_;
    const auto reply = co_await ConnectionManager::Instance()->Require([&](auto& connection) { return connection.GetPresentList(args); });
    if (turn != asked_) co_return;
    presentListArgs_ = args;
    presentListArgs_.cursor = reply->cursor;
    auto& list = dataPresentList_.present_list;
    // Without a cursor this was the first page, which replaces the list; later pages are appended.
    if (args.cursor.empty()) list.clear();
    list.insert(list.end(), reply->present_list.begin(), reply->present_list.end());
}

bool PresentBoxContent::WantsNextPage(const Scroll& list, const std::string& cursor) const {
    // All three lists share page_, so while one of them loads a page, none starts another. Scroll
    // events keep coming at the end of a list, and this test stops them from requesting the same
    // page twice.
    return !page_.IsRunning() && Window->TakesTouches() && !cursor.empty() && list->GetScrollPosition() >= list->MaxScrollPosition();
}

void PresentBoxContent::PresentListReload() {
    if (WantsNextPage(scroll_, presentListArgs_.cursor)) page_ = StartRoutine(NextPage());
}

Routine PresentBoxContent::NextPage() {
    co_await GetPresent(presentListArgs_);
    RefreshPresentElement();
}

// The new arguments have no cursor, which makes GetPresent replace the list. The filter is stored
// only after the wait, so until then the sort button and the empty message go on describing the
// old list.
Routine PresentBoxContent::GetPresentSettingChangeReload(PresentSortParameter filter, bool isAscending) {
    const WindowLock lock(Window);
    // clang-format off
    co_await GetPresent({.limit = PageSize,
                         .is_sort_asc = isAscending,
                         .present_end_date_type = filter.EndDateType(),
                         .present_filter_type = filter.FilterType()});
    // clang-format on
    presentSortParam_ = filter;
    FadeFromLastList();
    RefreshPresentElement();
    // The rows are new from the first page on, so the old position means nothing. NextPage leaves
    // the position alone, because there the earlier rows stay where they were.
    scroll_->SetScrollPosition(0);
}

void PresentBoxContent::RefreshPresentElement() {
    // Rows are rebuilt from all pages fetched so far. This has to come before the item count is
    // set below, since RefreshElement reads presents_ by index.
    presents_ = PresentParameter::Of(dataPresentList_.present_list);
    Vyxo::GetGUI(goSortButton).VyxoButton->SetText(presentSortParam_.TextKey());
    Vyxo::GetGUI(goSortButton).VyxoButton->Refresh();
    ShowOrder();
    goPrensentNoMsg->SetActive(presents_.empty());
    // Compares with a default filter to tell an empty box from a filter that matches nothing.
    const bool isFiltered = presentSortParam_ != PresentSortParameter();
    Vyxo::GetGUI(goPrensentNoMsg, "Text").SetText(TextOf(isFiltered ? "present_none_filter" : "present_none"));
    const auto all = Vyxo::GetGUI(goAllReceiveButton).VyxoButton;
    all->SetEnable(!presents_.empty());
    all->Refresh();
    scroll_->SetScrollItemVal(int(presents_.size()));
    scroll_->ResetDisplay();
}

void PresentBoxContent::RefreshElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // The cast turns a negative index into a huge one, so this single test covers both ends: -1 is
    // rejected just like an index past the last row.
    if (size_t(iElementIndex) >= presents_.size()) return;
    const PresentParameter& row = presents_[size_t(iElementIndex)];
    const auto gui = Vyxo::GetGUI(iElementObject);
    row.Show(iElementObject, *typeSpritePack_, achivementIco);
    gui.GetGUI("TimeLimit").SetText(PresentParameter::SetTimeLimitText(row.timeLimit, TimeUtility::ToLocalTime(TimeUtility::GetNowTime())));
    gui.GetGUI("AcquireDate").SetText(row.acquireDate.Text("MM/dd HH:mm"));
    // The row is captured by value, because presents_ is replaced at the next refresh and a
    // reference into it would dangle.
    gui.GetGUI("ReceiveButton").VyxoButton->SetOnClickEvent([this, row] { StartRoutine(OnClickReserve(row)); });
}

// ---- order and filter: the server does both ----

void PresentBoxContent::ShowOrder() const { goOrderButton->SetOn(!presentListArgs_.is_sort_asc); }

void PresentBoxContent::OnClickOrder() {
    // The button has already switched when this runs. Going from on to off gives IsOn false, so
    // ascending order is requested.
    StartRoutine(GetPresentSettingChangeReload(presentSortParam_, !goOrderButton->IsOn));
    ShowOrder();  // the button shows the old order until the new list has arrived
}

void PresentBoxContent::OnClickSort() {
    const auto content = PopupManager::Instance()->ShowContent<PresentSortContent>("Home/Present/PresentSortContent");
    if (!content) return;
    content->SetSortParamator(presentSortParam_);
    // Reads the chosen filter only when the popup closes with Ok, and keeps the current order. Any
    // other answer leaves the list untouched.
    content->Window->OnHiddenCallback = [this, content](PopupAnswer answer) {
        if (answer != PopupAnswer::Ok) return true;
        StartRoutine(GetPresentSettingChangeReload(content->GetSortParamator(), presentListArgs_.is_sort_asc));
        return true;
    };
}

// ---- the histories: their panel has a tab for each ----

void PresentBoxContent::ChangePanel(bool bPanel) {
    goPrensentPanel->SetActive(bPanel);
    for (const auto& page : {goPrensentHistoryPanel, goGashaHistoryPanel}) page->SetActive(!bPanel);
    TabContentInfoList.clear();
    if (!bPanel) TabContentInfoList = {{"common_footer_05", goGashaHistoryPanel}, {"present_title_00", goPrensentHistoryPanel}};
    // The index follows the order of the tabs above: the histories open on 1, the earlier
    // presents, with the gasha cards on 0. The present panel has no tabs and goes back to 0.
    SelectTabIndex = bPanel ? 0 : 1;
    Refresh();
}

void PresentBoxContent::OnClickPresent() {
    FadeFromLastList();
    ChangePanel(true);
}
void PresentBoxContent::OnClickHistory() { StartRoutine(OpenHistory()); }

Routine PresentBoxContent::OpenHistory() {
    {
        // The inner block ends the lock as soon as both first pages are here. The panel changes
        // only after that, so the presents stay visible during the wait.
        const WindowLock lock(Window);
        co_await GetHistory(false);
        co_await GetGashaHistory(false);
    }
    FadeFromLastList();
    ChangePanel(false);
    ShowHistory();
    for (const auto& list : {scrollHistroy_, scrollGashaHistroy_}) list->SetScrollPosition(0);
}

void PresentBoxContent::OnChangeContentTab(int aTab) {
    ViewPopupContentBase::OnChangeContentTab(aTab);
    // Tab 0 is the gasha history, as set in ChangePanel. Nothing is redrawn while the present
    // panel is showing.
    if (!goPrensentPanel->IsActive()) (aTab == 0 ? scrollGashaHistroy_ : scrollHistroy_)->ResetDisplay();
}

Routine PresentBoxContent::GetHistory(bool isNextPage) {
    const std::string cursor = isNextPage ? dataPresentHistoryList_.cursor : "";
    const auto reply = co_await ConnectionManager::Instance()->Require(
        [&](auto& connection) { return connection.GetPresentHistory({.cursor = cursor, .limit = PageSize}); });
    auto& list = dataPresentHistoryList_.present_history;
    // The old entries are dropped only once the reply has arrived, so they remain available during
    // the request.
    if (!isNextPage) list.clear();
    list.insert(list.end(), reply->present_history.begin(), reply->present_history.end());
    dataPresentHistoryList_.cursor = reply->cursor;
}

Routine PresentBoxContent::GetGashaHistory(bool isNextPage) {
    const std::string cursor = isNextPage ? dataGashaHistoryList_.cursor : "";
    const auto reply =
        co_await ConnectionManager::Instance()->Require([&](auto& connection) { return connection.GetGashaCardHistory({.cursor = cursor}); });
    auto& list = dataGashaHistoryList_.gasha_card_history_list;
    if (!isNextPage) list.clear();
    list.insert(list.end(), reply->gasha_card_history_list.begin(), reply->gasha_card_history_list.end());
    dataGashaHistoryList_.cursor = reply->cursor;
}

void PresentBoxContent::PresentHistoryListReload() {
    // Stops asking at 500 rows even if the server has more: with full pages of 100, the fifth page
    // is the last. The gasha history goes on until its cursor is empty.
    if (WantsNextPage(scrollHistroy_, dataPresentHistoryList_.cursor) && int(history_.size()) < MostHistory) page_ = StartRoutine(NextHistoryPage());
}
void PresentBoxContent::GashyaHistoryListReload() {
    if (WantsNextPage(scrollGashaHistroy_, dataGashaHistoryList_.cursor)) page_ = StartRoutine(NextGashaPage());
}

Routine PresentBoxContent::NextHistoryPage() {
    co_await GetHistory(true);
    ShowHistory();
}
Routine PresentBoxContent::NextGashaPage() {
    co_await GetGashaHistory(true);
    ShowHistory();
}

// Rebuilds both histories whichever of them got a new page, and sets the item counts after the
// rows they refer to.
void PresentBoxContent::ShowHistory() {
    history_ = PresentParameter::Of(dataPresentHistoryList_.present_history);
    gashaHistory_ = PresentParameter::Of(dataGashaHistoryList_.gasha_card_history_list);
    goPrensentHistoryNoMsg->SetActive(history_.empty());
    goPrensentGashaNoMsg->SetActive(gashaHistory_.empty());
    scrollHistroy_->SetScrollItemVal(int(history_.size()));
    scrollGashaHistroy_->SetScrollItemVal(int(gashaHistory_.size()));
    for (const auto& list : {scrollHistroy_, scrollGashaHistroy_}) list->ResetDisplay();
}

// Shared by both histories. These rows are for looking at only, so unlike RefreshElement it sets
// no time limit and no receive button.
void PresentBoxContent::ShowHistoryRow(const std::vector<PresentParameter>& rows, int index, SceneObject* element) const {
    if (size_t(index) >= rows.size()) return;
    rows[size_t(index)].Show(element, *typeSpritePack_, achivementIco);
    Vyxo::GetGUI(element, "ReceiveDate").SetText(rows[size_t(index)].acquireDate.Text("MM/dd HH:mm"));
}
void PresentBoxContent::RefreshHistoryElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    ShowHistoryRow(history_, iElementIndex, iElementObject);
}
void PresentBoxContent::RefreshGashaElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    ShowHistoryRow(gashaHistory_, iElementIndex, iElementObject);
}

}  // namespace Ovra

DESCRIBE(Ovra::PresentBoxContent,
         FIELDS(goPrensentPanel, goPrensentHistoryPanel, goGashaHistoryPanel, goPrensentNoMsg, goPrensentHistoryNoMsg, goPrensentGashaNoMsg,
                goAllReceiveButton, goSortButton, goOrderButton, scroll_, scrollHistroy_, scrollGashaHistroy_, achivementIco),
         HANDLERS(RefreshElement, RefreshHistoryElement, RefreshGashaElement, OnClickAllRecerve, OnClickSort, OnClickOrder, OnClickHistory,
                  OnClickPresent, PresentListReload, PresentHistoryListReload, GashyaHistoryListReload))
