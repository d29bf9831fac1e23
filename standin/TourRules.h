// Tour events: the player plays one of up to four "cards": a job or a song. All but the event's song earn tickets, which pay for that song.
#pragma once
#include "standin/EventRules.h"

namespace StandIn {

const EventMaster& TourNow(const Session& session);  // raises an error when no tour runs
EventTourStatus& TourOf(Session& session, const EventMaster& master);
EventTourStatus DealTour(Session& session, LiveCourse course);

int TourPrice(const Session& session, LiveCourse course);  // in stamina; the event's song costs tickets instead
std::vector<CourseCostStatus> TourPrices(const Session& session);

struct TourCard {  // a song or a job
    int mst_song_id = 0, mst_job_id = 0;
};
Payment PriceOfTour(Session& session, TourCard card, int times);

struct TourGain : EventGain {
    ResultEventTour result_event_tour;
    template <class Reply>
    void Tell(Reply& reply) const {
        EventGain::Tell(reply);
        reply.result_event_tour = result_event_tour;
    }
};
TourGain CountForTour(Session& session, TourCard card, const Payment& paid, int rank, int score);  // afterwards, new cards can be dealt

}  // namespace StandIn
