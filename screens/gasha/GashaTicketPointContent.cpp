/*
 * Fills the popup from two sources: the current tickets come from the connection's cache at once,
 * the history from a request that finishes later. Each source is first turned into a list of
 * finished texts, and only then is its scroll told the number of rows, because the scroll fetches
 * the texts by index through the two Refresh handlers.
 */
#include "screens/gasha/GashaTicketPointContent.h"

#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/data/TextOfTime.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Items.h"

namespace Ovra {

using Connection::GashaMedalState;

static std::string DateText(std::string_view key, std::string_view date) { return TextOfTime(key, TimeUtility::LocalTime(date)); }

std::string GashaTicketPointContent::GetExpireText(std::string_view date, DateTime now) {
    // The cast drops the part of a day: 3 days and 20 hours count as 3 and are shown in orange, 23
    // hours count as 0 and are shown in red. A date in the past is red too.
    const int days = int((TimeUtility::GetDateTime(date) - now).TotalDays());
    const std::string text = DateText("gasha_ticket_pop_msg_4", date);
    return days > 3 ? text : Format(days > 0 ? "<color=#EA5514>{0}</color>" : "<color=#FF004F>{0}</color>", text);
}

void GashaTicketPointContent::Initialize() {
    // Without a cached reply, this part of the popup stays as its blueprint has it, and the
    // history is still requested.
    if (const auto reply = Connection::Connection::Instance()->GetGashaMedalFromCache()) {
        // The names are bound by position, so they rely on the order of the members in
        // gasha_medal: first the points, then the expiry dates.
        const auto& [points, dates] = reply->gasha_medal;
        const int held = int(dates.size());
        TicketPointTextList[0]->text = TextOf("gasha_ticket_pop_msg_1", held, reply->gasha_medal_max);
        // With 30 points, 70 are missing and the bar below is filled to 0.3.
        TicketPointTextList[1]->text = TextOf("gasha_ticket_pop_msg_2", PointsForTicket - points);
        TicketPointTextList[2]->text = TextOf("gasha_ticket_pop_msg_3", points, PointsForTicket);
        for (const std::string& date : dates) gashaTextList_.push_back(GetExpireText(date, TimeUtility::GetNowTime()));
        Vyxo::GetGUI(TicketPointBarObject).SetShare(float(points) / PointsForTicket);
        if (held) TicketPointScroll->SetScrollItemVal(held);
        else Vyxo::GetGUI(TicketPointScroll.Get(), "None").SetActive(true);
        // The warning is switched off here but never on, so the blueprint must have it active. It
        // stays when the player holds the maximum.
        if (held < reply->gasha_medal_max) Vyxo::GetGUI(this, "TicketPoint/WarningGroup/Warning1").SetActive(false);
    }
    StartRoutine(_InitializeHistory());
    ViewPopupContentBase::Initialize();
}

Routine GashaTicketPointContent::_InitializeHistory() {
    const auto reply = co_await ConnectionManager::Instance()->Request(&Connection::ServerCalls::GetGashaMedalHistory);
    if (reply)
        for (const auto& ticket : reply->gasha_medal_history_list) {
            // An expired ticket is listed with its expiry date, a closed one with its cast_date.
            // Tickets in other states are left out.
            if (ticket.state == GashaMedalState::Expired) lostTextList_.push_back(DateText("gasha_ticket_pop_msg_0", ticket.expire_date));
            if (ticket.state == GashaMedalState::Closed) lostTextList_.push_back(DateText("gasha_ticket_pop_msg_7", ticket.cast_date));
        }
    TicketHistoryScroll->SetScrollItemVal(int(lostTextList_.size()));
    const auto note = Vyxo::GetGUI(TicketHistoryScroll.Get(), "None");
    // The note appears both for an empty history and for a failed request; its text tells the two
    // apart.
    note.SetActive(lostTextList_.empty());
    note.GetGUI("Text").SetText(TextOf(reply ? "gasha_ticket_history_none" : "common_not_loaded"));
}

static void ShowLine(const std::vector<std::string>& lines, int index, const Ref<SceneObject>& row) {
    // An index outside the list leaves the row unchanged.
    if (size_t(index) < lines.size()) Vyxo::GetGUI(row.Get(), "Text").SetText(lines[size_t(index)]);
}

void GashaTicketPointContent::RefreshPointElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    ShowLine(gashaTextList_, iElementIndex, iElementObject);
}
void GashaTicketPointContent::RefreshHistoryElement(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    ShowLine(lostTextList_, iElementIndex, iElementObject);
}

}  // namespace Ovra

DESCRIBE(Ovra::GashaTicketPointContent, FIELDS(TicketPointTextList, TicketPointBarObject, TicketPointScroll, TicketHistoryScroll),
         HANDLERS(RefreshPointElement, RefreshHistoryElement))
