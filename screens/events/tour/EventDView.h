// The top screen of a tour event. Each tour offers lives and jobs as cards; tickets pay for the event's own song.
#pragma once
#include "screens/events/EventCView.h"

namespace Ovra::Lumeth {

class EventDView : public EventCView {
    COMPONENT(EventDView, EventCView)
public:
    Ref<Text> ticketCount;

    void OnTourButton();
    void OnTicketCountInfoButton();

protected:
    Connection::EventType Kind() const override { return Connection::EventType::Tour; }
    Ovra::ViewType RewardView() const override { return Ovra::ViewType::EventDReward; }
    Ovra::ViewType RankingView() const override { return Ovra::ViewType::EventDRanking; }
    Routine FetchEvent() override;
    void ShowItemCount() override;
    void ShowRewardDetail(const std::vector<Connection::EventRewardItemStatus>& items, int pointsLeft) override;
    void ShowCardDetail(const Connection::EventRewardCardStatus& card) override;

private:
    Routine ShowTickets();

    std::shared_ptr<Connection::GetEventType4Reply> eventType4Reply_;
};

}  // namespace Ovra::Lumeth
