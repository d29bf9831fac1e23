// Receiving presents from the present box, and the popups that follow.
#include <algorithm>

#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "screens/items/PresentBoxContent.h"
#include "screens/items/PresentResultContents.h"
#include "screens/results/ResultNotices.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/lists/ListFade.h"
#include "wire/ErrorCodes.h"

namespace Ovra {

using Connection::PresentState;
using Connection::PresentStatus;
using Connection::PresentType;

namespace {

// Path("GetItemContent") gives "Home/Present/GetItemContent".
std::string Path(std::string_view name) { return "Home/Present/" + std::string(name); }

// Copies the presents in the given state and keeps their order.
std::vector<PresentStatus> In(PresentState state, const std::vector<PresentStatus>& presents) {
    std::vector<PresentStatus> found;
    std::ranges::copy_if(presents, std::back_inserter(found), [state](const PresentStatus& present) { return present.present_state == state; });
    return found;
}

}  // namespace

// Sends the ids and leaves the reply in dataReceivePresentList_, where the callers read it; it is
// empty if the request failed, so they must check it first. The ids are taken by value because the
// request refers to them while this routine is suspended.
Routine PresentBoxContent::ReceivePresent(std::vector<std::string> ids) {
    dataReceivePresentList_ = co_await ConnectionManager::Instance()->Request(
        [&](auto& connection) { return connection.ReceivePresent({.id_list = ids}); },
        [](int code) {
            // Only an expired present gets its own message here; for other codes the handler just
            // returns true.
            if (code != Connection::Error::PresentExpired) return true;
            KeyPopup::Show("common_popup_error_title", "present_popup_error_00", MessagePopupButtonType::Ok);
            return false;
        });
    if (!dataReceivePresentList_) co_return;
    std::vector<Connection::CardStatus> cards;
    for (const PresentStatus& present : dataReceivePresentList_->present_list) {
        // A present over the limit stays in the list, as the player still hasn't got it. Those in
        // other states are taken out by id.
        if (present.present_state != PresentState::OverLimited)
            std::erase_if(dataPresentList_.present_list, [&](const PresentStatus& kept) { return kept.present_id == present.present_id; });
        // Cards replaced by items are left out, since the player gained the items and no new card.
        if (present.present_type == PresentType::Card && present.present_state == PresentState::Received && present.exchange_item_list.empty())
            cards.push_back(present.card);
    }
    Connection::Connection::Instance()->UpdateCardListCache(cards);
}

// ---- receiving one present ----

Routine PresentBoxContent::OnClickReserve(PresentParameter row) {
    // When this wait ends, Receive has finished and its WindowLock is gone.
    co_await Receive(std::move(row));
    PresentListReload();  // the list has become shorter: if its end is visible now, fetches the next page
}

// Receives the present of one row and shows one of two outcomes: the limit popup, or the popup of
// what was received followed by the missions.
Routine PresentBoxContent::Receive(PresentParameter row) {
    const WindowLock lock(Window);
    co_await ReceivePresent({row.id});
    // Without a usable reply the local list may be out of date, so it is fetched again with the
    // current filter and order.
    if (!dataReceivePresentList_ || dataReceivePresentList_->present_list.empty()) {
        co_await GetPresentSettingChangeReload(presentSortParam_, presentListArgs_.is_sort_asc);
        co_return;
    }
    // One id was sent, so the first entry is the answer to it.
    const PresentStatus present = dataReceivePresentList_->present_list.front();
    if (present.present_state == PresentState::OverLimited) {
        const auto content = PopupManager::Instance()->ShowContent<LimitItemContent>(Path("LimitItemContent"));
        if (content) content->SetitemInfo(present);
        co_await AnswerTo(content);
        // Nothing was received, so there is neither the sound nor a look at missions.
        co_return;
    }
    co_await ShowReceived(row, present);
    co_await MissionPopup();
}

// The row decides which popup opens, and the reply supplies the card and the items that replaced
// it. Both are taken by value, so they last while the popup is open.
Routine PresentBoxContent::ShowReceived(PresentParameter row, PresentStatus present) {
    PlaySystemSE(SEType::Get_item);
    const auto popups = PopupManager::Instance();
    // Held as the base type, so that one wait at the end serves all three popups.
    Ref<PopupContentBase> shown;
    if (row.kind == PresentType::Card && !present.exchange_item_list.empty()) {
        const auto content = popups->ShowContent<GetIdolExchangeContent>(Path("GetIdolExchangeContent"));
        if (content) content->SetParam(present.card, present.exchange_item_list);
        shown = content;
    } else if (row.kind == PresentType::Card) {
        const auto content = popups->ShowContent<GetIdolContent>(Path("GetIdolContent"));
        if (content) content->SetParam(row.title, present.card);
        const bool isKnown = present.card.master_rank > 0;  // the player had the card already, and it has gained a rank
        if (content && isKnown) content->TitleTextKey = "idol_mst_lsn_res_title";
        shown = content;
    } else {
        const auto content = popups->ShowContent<GetItemContent>(Path("GetItemContent"));
        // The achievement icon is passed in each case, but SetParam uses it only if the row isn't
        // an item.
        if (content) content->SetParam(row, achivementIco);
        shown = content;
    }
    co_await AnswerTo(shown);
}

// ---- receiving all ----

void PresentBoxContent::OnClickAllRecerve() { FillOrClose(ReceiveAll()); }

// Asks first, then sends one request for the rows at the top of the list, at most MostAtOnce of
// them. The lock is held until the last popup has closed and the list has been fetched again.
Routine PresentBoxContent::ReceiveAll() {
    const WindowLock lock(Window);
    const PopupAnswer isWanted = co_await AnswerTo(PopupManager::Instance()->ShowMessagePopup(
        MessagePopupSizeType::Small, MessagePopupButtonType::OkCancel, TextOf("present_popup_receive_title"),
        TextOf(goOrderButton->IsOn ? "present_popup_receive_00" : "present_popup_receive_01", MostAtOnce)));
    if (isWanted != PopupAnswer::Ok) co_return;

    std::vector<std::string> ids;
    for (const PresentParameter& row : presents_)
        if (ids.size() < MostAtOnce) ids.push_back(row.id);
    co_await ReceivePresent(std::move(ids));
    if (dataReceivePresentList_) co_await ShowAllReceived();
    // Runs after a failed request too, so the list matches the server either way.
    co_await GetPresentSettingChangeReload(presentSortParam_, presentListArgs_.is_sort_asc);
}

// Needs a reply in dataReceivePresentList_. With 5 presents received and 2 refused, the popup of
// the 2 comes first and that of the 5 after it. With all refused, only the first popup is shown,
// with another message.
Routine PresentBoxContent::ShowAllReceived() {
    const auto received = In(PresentState::Received, dataReceivePresentList_->present_list);
    const auto refused = In(PresentState::OverLimited, dataReceivePresentList_->present_list);
    if (!refused.empty()) {
        const auto content = PopupManager::Instance()->ShowContent<LimitAllItemContent>(Path("LimitAllItemContent"));
        if (content) {
            content->msgKey = received.empty() ? "present_popup_max_01" : "present_popup_max_00";
            content->SetitemInfo(refused);
        }
        co_await AnswerTo(content);
        // Also skips the sound and the missions.
        if (received.empty()) co_return;
    }
    PlaySystemSE(SEType::Get_item);
    const auto content = PopupManager::Instance()->ShowContent<ReceiveAllItemContent>(Path("ReceiveAllItemContent"));
    if (content) content->SetitemInfo(received);
    co_await AnswerTo(content);
    co_await MissionPopup();
}

// Rewards of missions are put into the box. So the list is fetched again after the popup.
Routine PresentBoxContent::MissionPopup() {
    // The redraw comes before the check for missions, because ReceivePresent has already taken
    // presents out of the local list.
    FadeFromLastList();
    RefreshPresentElement();
    // A copy, so the missions don't depend on the member while the popup is open.
    const std::vector<Connection::MissionStatus> missions = dataReceivePresentList_->mission_list;
    if (missions.empty()) co_return;
    co_await Lumeth::ResultNotices::PlayMission(missions);
    co_await GetPresentSettingChangeReload(presentSortParam_, presentListArgs_.is_sort_asc);
}

}  // namespace Ovra
