// The rankings of a tour.
#pragma once
#include "screens/events/EventCRankingView.h"

namespace Ovra::Lumeth {

class EventDRankingView : public EventCRankingView {
    COMPONENT(EventDRankingView, EventCRankingView)
protected:
    std::string LabelKey(int tab) const override { return Format("eventview_event_d_rank_main_item_0{0}", tab); }
};

}  // namespace Ovra::Lumeth
