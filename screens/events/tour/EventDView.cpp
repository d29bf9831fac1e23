/*
 * Adapts the event top screen of the base class to tours. FetchEvent asks the server for the
 * event, keeps the reply in eventType4Reply_ and copies the common parts to where the base class
 * looks. The buttons and the ticket count read eventType4Reply_, so FetchEvent has to finish
 * before they are used. The tour button leads to the open tour, or to a popup with the course
 * costs and the event's song.
 */
#include "screens/events/tour/EventDView.h"

#include "assets/SpriteAssetManager.h"
#include "catalog/EventCommon.h"
#include "catalog/SongUtility.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "net/ConnectionManager.h"
#include "screens/events/EventDetailContents.h"
#include "screens/events/tour/EventDGameSelectContent.h"
#include "screens/events/tour/EventDGetTicketContent.h"
#include "shell/views/UIManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"

namespace Ovra::Lumeth {

// The base class shows eventType3Reply_, the reply for another kind of event. This fills it with the data that both kinds have.
Routine EventDView::FetchEvent() {
    const int event = eventStatus_->mst_event_id;
    const auto reply = co_await ConnectionManager::Instance()->Require([&](auto& server) { return server.GetEventType4({event}); });
    eventType3Reply_ = std::make_shared<Connection::GetEventType3Reply>();
    eventType3Reply_->data = reply->data;
    eventType3Reply_->event_point = reply->event_point;
    eventType3Reply_->event_live_info = reply->event_live_info;
    eventType3Reply_->ranking_release_state = reply->ranking_release_state;
    eventType3Reply_->is_receive_event_reward_present = reply->is_receive_event_reward_present;
    eventType3Reply_->event_reward_card_list = reply->event_reward_card_list;
    // The cache and the member share one reply object, so a change through either is seen by both.
    connection_->freeCache.eventType4Reply = eventType4Reply_ = reply;
}

void EventDView::ShowItemCount() {
    // Once the event is over, dashes replace the count and the detail button is disabled.
    ticketCount->text = IsOver() ? "----" : TextOf("eventview_event_d_tourcount", eventType4Reply_->event_tour.playable_count);
    const auto details = Vyxo::GetGUI(ticketCount->Host()->Parent(), "ItemDetail").VyxoButton;
    details->SetEnable(!IsOver());
    details->Refresh();
}

void EventDView::ShowRewardDetail(const std::vector<Connection::EventRewardItemStatus>& items, int pointsLeft) {
    EventDRewardDetailContent::ShowPopup(items, pointsLeft);
}
void EventDView::ShowCardDetail(const Connection::EventRewardCardStatus& card) { EventDEXCardCheckContent::ShowPopup(card); }

// If a tour is open, the player must first play one of its cards.
void EventDView::OnTourButton() {
    const Connection::EventTourStatus& tour = eventType4Reply_->event_tour;
    if (tour.is_open) {
        UIManager::Instance()->Filter->Show(0.4f);
        // No argument is passed, so the tour screen fetches the open tour instead of preparing a
        // new one.
        return JumpView(Ovra::ViewType::EventDPreparationTour);
    }
    const auto* song = SongUtility::GetStatus(eventType4Reply_->event_live_info.mst_song_id);
    // Without a status for the event's song there is nothing to offer, so the button does nothing.
    if (!song) return;
    std::map<Connection::LiveCourse, int> costs;
    // The popup gets the costs by course; if a course were listed twice, the last cost would
    // count.
    for (const auto& course : eventType4Reply_->course_cost_status_list) costs[course.live_course] = course.cost;
    EventDGameSelectContent::ShowPopup(std::move(costs), *song, tour.playable_count);
}

void EventDView::OnTicketCountInfoButton() { StartRoutine(ShowTickets()); }

Routine EventDView::ShowTickets() {
    // The lock lasts while the sprite loads, and the popup opens only after that.
    const TouchLock lock;
    co_await SpriteAssetManager::Instance()->LoadSpriteAsset(EventCommon::bundleName_event_common, "acquired_mark");
    EventDGetTicketContent::ShowPopup(nullptr, &eventType4Reply_->event_tour);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::EventDView, FIELDS(ticketCount), HANDLERS(OnTourButton, OnTicketCountInfoButton))
