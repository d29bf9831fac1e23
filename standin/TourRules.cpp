/*
 * Deals the cards of a tour event, prices the one that the player picks, and settles it
 * afterwards. DealTour writes the cards to the player's tour record and opens it, PriceOfTour
 * turns a card into a Payment, and CountForTour uses that payment and the rank to give points and
 * tickets. It then closes the record, which DealTour needs before it deals again. All three reach
 * the record through TourOf and work out the price from the course chosen at the deal.
 */
#include "standin/TourRules.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "standin/LiveRules.h"
#include "wire/JobLevel.h"

namespace StandIn {

namespace {

constexpr int StepsForTicket = 3, FirstTickets = 1, MostTickets = 99, MostTimes = 3, BestRank = 5;
constexpr double OwnSongScale = 5;
constexpr double Scales[] = {1, 1.2, 1.5, 2};

// The product is cut to a whole number: if EventPoints gives 101, a scale of 1.5 makes 151.
// CountForTour multiplies by the number of times only after this cut, so three times give 453, not
// 454.
int Points(int price, double scale, int rank) { return int(EventPoints(price, rank) * scale); }

// A job ID decides alone if there is one; the song ID only matters when the job ID is 0.
bool IsMeant(const EventTourItemStatus& item, TourCard card) {
    return card.mst_job_id ? item.job_status.mst_job_id == card.mst_job_id : item.song_status.mst_song_id == card.mst_song_id;
}

// Null if the tour is closed or no card matches. The pointer leads into the tour's list, so it
// must not be used once that list is changed or cleared.
const EventTourItemStatus* FindCard(const EventTourStatus& tour, TourCard card) {
    const auto item = std::ranges::find_if(tour.event_tour_item_list, [&](const auto& dealt) { return IsMeant(dealt, card); });
    return tour.is_open && item != tour.event_tour_item_list.end() ? &*item : nullptr;
}

// The card announces its points for rank 0 and for BestRank with the same function that
// CountForTour uses later, so that promise and result agree.
void AddCard(EventTourStatus& tour, EventTourItemStatus item, int price, double scale) {
    item.point_scale = scale;
    item.gain_min_event_point = Points(price, scale, 0);
    item.gain_max_event_point = Points(price, scale, BestRank);
    tour.event_tour_item_list.push_back(std::move(item));
}

}  // namespace

const EventMaster& TourNow(const Session& session) {
    const EventMaster* master = EventNow(session, EventType::Tour);
    if (!master) throw CallError{Error::EventNotFound};
    return *master;
}

EventTourStatus& TourOf(Session& session, const EventMaster& master) {
    EventTourStatus& tour = RecordOf(session, master).event_tour;
    // An event ID of 0 marks a record that hasn't been used yet. Later calls skip this block and
    // so keep the tickets and steps.
    if (tour.mst_event_id == 0) {
        tour.event_tour_id = Format("tour-{0}", master.event.mst_event_id);
        tour.user_id = session.You().self.user_id;
        tour.mst_event_id = master.event.mst_event_id;
        tour.playable_count = FirstTickets;
        tour.playable_count_required_step = StepsForTicket;
    }
    return tour;
}

// ---- prices: the same as for ordinary songs ----

std::vector<CourseCostStatus> TourPrices(const Session& session) {
    // The first song's courses stand for those of all songs. Without songs the list is empty, and
    // TourPrice then raises an error for any course.
    std::vector<CourseCostStatus> prices;
    if (!session.world.song_list.empty())
        for (const CourseStatus& course : session.world.song_list.front().course_list) prices.push_back({LiveCourse(course.course_id), course.cost});
    return prices;
}

int TourPrice(const Session& session, LiveCourse course) {
    for (const CourseCostStatus& price : TourPrices(session))
        if (price.live_course == course) return price.cost;
    throw CallError{Error::LiveNotPlayable};
}

// ---- dealing: a job, two songs of the player's, and the event's own song. Without a job, there is a third song ----

EventTourStatus DealTour(Session& session, LiveCourse course) {
    constexpr size_t Cards = 4;
    const EventMaster& master = TourNow(session);
    Player& player = session.You();
    EventTourStatus& tour = TourOf(session, master);
    if (tour.is_open) throw CallError{Error::EventTourNotFinished};
    const int price = TourPrice(session, course);
    const SongStatus& own = SongOf(player, master.mst_song_id);
    const auto scale = [&] { return Scales[std::uniform_int_distribution<size_t>(0, std::size(Scales) - 1)(session.chance)]; };

    // The checks and the price come before this line, so an error there leaves the old cards
    // alone.
    tour.event_tour_item_list.clear();
    std::vector<JobStatus> jobs = session.world.job_list;
    std::erase_if(jobs, [&](const JobStatus& job) { return !IsOffered(session, job); });
    // With an empty list, size() - 1 would wrap around to a huge number, so this check has to come
    // before the draw.
    if (!jobs.empty() && player.self.level >= FirstLevelWithJobs)
        AddCard(tour,
                {.job_status = jobs[std::uniform_int_distribution<size_t>(0, jobs.size() - 1)(session.chance)],
                 .event_tour_item_type = EventTourItemType::Job},
                price, scale());
    std::vector<SongStatus> songs;
    std::ranges::copy_if(player.song_list, std::back_inserter(songs), [&](const SongStatus& song) {
        return song.song_type != SongType::Event && std::ranges::count(song.released_course_list, int(course));
    });
    std::ranges::shuffle(songs, session.chance);
    // After the shuffle, the first songs are a random choice. With a job dealt, 4 - 1 - 1 = 2
    // songs stay, otherwise 3, or fewer if the player has fewer that suit the course.
    songs.resize(std::min(songs.size(), Cards - 1 - tour.event_tour_item_list.size()));
    for (const SongStatus& song : songs) AddCard(tour, {.song_status = song, .event_tour_item_type = EventTourItemType::Live}, price, scale());
    AddCard(tour, {.song_status = own, .event_tour_item_type = EventTourItemType::EventLive}, price, OwnSongScale);
    tour.selected_course = int(course);
    tour.is_open = true;
    return tour;
}

// ---- playing ----

Payment PriceOfTour(Session& session, TourCard card, int times) {
    const EventMaster& master = TourNow(session);
    const EventTourStatus& tour = TourOf(session, master);
    const EventTourItemStatus* item = FindCard(tour, card);
    if (!item) throw CallError{Error::LiveNotPlayable};
    // Once is always possible; two or three times only while the event is boosted.
    if (times < 1 || times > MostTimes || (times > 1 && !IsBoosted(master, session.now))) throw CallError{Error::EventInvalidEventTourCount};
    Payment price{.price = TourPrice(session, LiveCourse(tour.selected_course)), .times = times, .is_tour = true};
    // At a price of 20, playing twice costs 40 stamina, or 2 tickets for the event's song. The
    // member price keeps the 20 in both cases.
    if (item->event_tour_item_type == EventTourItemType::EventLive) price.tour_ticket = times;
    else price.stamina = price.price * times;
    return price;
}

TourGain CountForTour(Session& session, TourCard card, const Payment& paid, int rank, int score) {
    const EventMaster* own = EventOf(session, paid);
    if (!own || own->event.event_type != EventType::Tour) return {};
    const EventMaster& master = *own;
    EventTourStatus& tour = TourOf(session, master);
    const EventTourItemStatus* dealt = FindCard(tour, card);
    if (!dealt) return {};  // a live or job that was reported before this one has used up the cards
    const EventTourItemStatus item = *dealt;
    const int points = Points(TourPrice(session, LiveCourse(tour.selected_course)), item.point_scale, std::clamp(rank, 0, BestRank)) * paid.times;
    TourGain gain{GainPoints(session, master, points), {}};

    ResultEventTour& result = gain.result_event_tour;
    // Before and after start out equal. The event's song earns no steps, so for it they stay that
    // way; the other branch overwrites what changes.
    result = {tour.mst_event_id,        tour.playable_count,      tour.playable_count,     StepsForTicket,
              tour.playable_count_step, tour.playable_count_step, tour.playable_count_step};
    if (item.event_tour_item_type == EventTourItemType::EventLive) {
        EventRecord& record = RecordOf(session, master);
        record.high_score = std::max(record.high_score, score);
    } else {
        // With 2 steps done and a card played twice, 4 steps make one ticket and leave 1 step. At
        // 99 tickets the steps are still used up, but the count stays at 99.
        const int steps = tour.playable_count_step + paid.times;
        tour.playable_count = std::min(tour.playable_count + steps / StepsForTicket, MostTickets);
        tour.playable_count_step = steps % StepsForTicket;
        result.after_playable_count = tour.playable_count;
        result.playable_count_step = std::min(steps, StepsForTicket);  // number of marks that the client shows: all if a ticket was earned
        result.after_playable_count_step = tour.playable_count_step;
    }
    // From here on FindCard finds nothing, so a second report of the same play gains nothing.
    tour.is_open = false;
    tour.event_tour_item_list.clear();
    ++tour.total_count;
    return gain;
}

}  // namespace StandIn
