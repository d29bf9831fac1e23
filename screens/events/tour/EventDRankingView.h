// The rankings of a tour event.
#pragma once
#include "screens/events/EventCRankingView.h"

namespace Ovra::Lumeth {

class EventDRankingView : public EventCRankingView {
    COMPONENT(EventDRankingView, EventCRankingView)
protected:
    const char* TextPrefix() const override { return "eventview_event_d_"; }
};

}  // namespace Ovra::Lumeth
