/*
 * Extends EventAView with the player's coins: FetchState gets the amount, ShowState displays it,
 * and OnCoinGashaButton leads to the view that belongs to this event's ID. When the event is over,
 * the duration text gives page_end_date instead.
 */
#include "screens/events/EventBView.h"

#include "catalog/EventCommon.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "net/ConnectionManager.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "shell/views/UIManager.h"
#include "ui/controls/OvraButton.h"

namespace Ovra::Lumeth {

// The coins can be used until page_end_date, which is after the event.
Routine EventBView::FetchState() {
    // Outside this period nothing is requested, and coins_ keeps its value, which is 0 at first.
    if (!EventCommon::IsNowBetween(eventStatus_->begin_date, eventStatus_->page_end_date)) co_return;
    const auto reply =
        co_await ConnectionManager::Instance()->Require([this](auto& server) { return server.GetEventType2({eventStatus_->mst_event_id}); });
    coins_ = reply->event_coin.amount;
}

std::string EventBView::DurationText(bool isHeld) const {
    return isHeld ? EventAView::DurationText(true) : EventText("period_after", eventStatus_->page_end_date);
}

void EventBView::ShowState(bool isHeld) {
    EventAView::ShowState(isHeld);
    irCoin->text = TextOf("eventview_cngsh_msg_03", coins_);
    if (isHeld) return;
    // Has to come after the base method, whose ShowSchedule switches the arrows on or off by the
    // day and would undo this.
    for (const ButtonId cursor : {ButtonId::ScheduleLeft, ButtonId::ScheduleRight}) Button(cursor)->Host()->SetActive(false);
}

void EventBView::OnCoinGashaButton() {
    UIManager::Instance()->Filter->Show(0.4f);
    JumpView(Ovra::ViewType::CoinGasha, eventStatus_->mst_event_id);
}

void EventBView::ShowRewards() { WebViewContent::ShowPopup("eventview_event_reward_pu", WebviewUrl::GetEventCardDatail(eventStatus_->mst_event_id)); }

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::EventBView, FIELDS(irCoin), HANDLERS(OnCoinGashaButton))
