// The current event: its state, its login bonus, and its rankings, which list the player and simulated rivals.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/Careers.h"
#include "standin/EventRules.h"
#include "standin/Producers.h"
#include "standin/TourRules.h"

namespace StandIn {
namespace {

using namespace Method;

// Builds the event replies from two sources: the event's master data and the player's EventRecord,
// which RecordOf finds for it. Screen fills the part that the type 3 and type 4 replies share, and
// their handlers add the rest. LoginBonus moves the record forward by a day and gives that day's
// item. Ranking lists are not stored but computed on request from a date in the record: MyRanking
// sets this date, and Ranking reads it for its pages. Several of the small calls return an empty
// reply when no fitting event is found.
int IdOf(const EventMaster& master) { return master.event.mst_event_id; }

EventMacaroonStatus Items(Session& session, const EventMaster& master) {
    const Player& player = session.You();
    return {Format("macaroon-{0}", IdOf(master)), player.self.user_id, IdOf(master), RecordOf(session, master).macaroon};
}
EventPointStatus Points(Session& session, const EventMaster& master) {
    return {Format("point-{0}", IdOf(master)), session.You().self.user_id, IdOf(master), RecordOf(session, master).point};
}

EventLiveInfoStatus LiveInfo(Session& session, const EventMaster& master) {
    EventLiveInfoStatus info{IdOf(master), master.mst_song_id, master.mst_item_id};
    info.ratio = 1;
    info.is_boost = IsBoosted(master, session.now);
    // If the world does not have the song, the info still goes out, but with an empty list of
    // costs.
    const auto song = std::ranges::find(session.world.song_list, master.mst_song_id, &SongStatus::mst_song_id);
    if (song != session.world.song_list.end())
        for (const CourseStatus& course : song->course_list)
            info.mst_event_macaroon_cost_list.push_back({int(course.course_id), LiveCourse(int(course.course_id)), course.cost});
    return info;
}

// The card of the event, with the master rank that it has once the player has taken her presents.
EventRewardCardStatus RewardCard(Session& session, const EventMaster& master) {
    // NewCard needs a player, so an empty one stands in and the real player's data stays out of
    // it.
    Player nobody;
    const CardStatus card = NewCard(session.world, nobody, master.mst_card_id);
    const int copies = CopiesOf(session.You(), card.mst_card_id);
    EventRewardCardStatus reward{card.mst_card_id, card.resource_id, 0, card.rarity, card.idol_type, card.ex_type};
    reward.is_acquired = copies > 0;
    // The first copy gives the card itself and each further copy one rank. No copies or one copy
    // give rank 0, three give rank 2, and the maximum caps the rest.
    reward.master_rank = std::clamp(copies - 1, 0, card.master_rank_max);
    // With a maximum of 4, the fifth copy completes the card, so no next step is looked for and
    // is_next stays unset.
    if (copies > card.master_rank_max) return reward;
    const int points = RecordOf(session, master).point;
    // Takes the first step above the player's points that contains the card, so the list must rise
    // by value for this to be the nearest one. With 1200 points and such a step at 2000,
    // next_rank_point becomes 800.
    const auto next = std::ranges::find_if(master.point_reward_list, [&](const MstEventRankingPointRewardStatus& step) {
        return step.value > points &&
               std::ranges::count(step.event_ranking_point_reward_item_list, card.mst_card_id, &EventRewardItemStatus::mst_card_id);
    });
    reward.is_next = next != master.point_reward_list.end();
    if (reward.is_next) reward.next_rank_point = next->value - points;
    return reward;
}

// The list is taken by value, so the changes below touch a copy and not the master data. `items`
// is a pointer to a member, which lets one function serve three reward types whose item lists have
// different names.
template <class List, class Items>
List WithCards(const World& world, const EventRecord& record, List list, Items items) {
    for (auto& reward : list) {
        CountFromEarlier(world, record, reward.*items);
        for (EventRewardItemStatus& item : reward.*items) CompleteCard(world, item);
    }
    return list;
}

GetEventRankingRewardListReply Rewards(Session& session, const GetEventRankingRewardListArgs&) {
    const EventMaster* master = EventOpen(session);
    if (!master) return {};
    const World& world = session.world;
    const EventRecord& record = RecordOf(session, *master);
    GetEventRankingRewardListReply reply{
        WithCards(world, record, master->ranking_reward_list, &MstEventRankingRewardStatus::event_ranking_reward_item_list),
        WithCards(world, record, master->high_score_reward_list, &MstEventHighScoreRankingRewardStatus::event_high_score_ranking_reward_item_list),
        WithCards(world, record, master->point_reward_list, &MstEventRankingPointRewardStatus::event_ranking_point_reward_item_list)};
    // The count stands for the first entries of the list, so point rewards must be received in
    // list order. It must not exceed the list's length, or the index would run past the end.
    for (int i = 0; i < record.received_count; ++i) reply.event_ranking_point_reward_list[size_t(i)].is_received = true;
    return reply;
}

ExecuteEventLoginBonusReply LoginBonus(Session& session, const ExecuteEventLoginBonusArgs& args) {
    const EventMaster& master = EventById(session, args.mst_event_id);
    // Outside the session the reply is empty, and neither the day count nor the next date changes.
    if (StateOf(master, session.now) != RankingReleaseState::Session) return {};
    EventRecord& record = RecordOf(session, master);
    // A date that cannot be parsed falls back to a default DateTime instead of failing the call.
    const bool isDue = session.now >= DateTime::Parse(record.next_login_date).value_or(DateTime());
    if (isDue) ++record.login_days;
    // Set on repeated calls too, which is harmless: on the same day it gives the same date again,
    // and login_days grows only when the bonus is due.
    record.next_login_date = Time(Calendar{session.now}.Tomorrow());
    const auto& days = master.login_bonus_item_list;
    if (days.empty()) return {};
    // Day 1 takes index 0. Once the list is used up, the last item repeats: with 7 items, day 9 is
    // clamped from index 8 to 6. item.day still tells the real count of 9.
    LoginBonusItemStatus item = days[size_t(std::clamp(record.login_days - 1, 0, int(days.size()) - 1))];
    item.day = record.login_days;
    // A second call on the same day shows the same item as already achieved, and the branches
    // below then give nothing.
    item.reward_item_state = isDue ? RewardItemState::Achieve : RewardItemState::Achieved;
    // Macaroons, coins and tour tickets belong to the event, so they go to its record or tour.
    // Other items go to the player herself through Give.
    if (isDue && item.item_type == ItemType::Macaroon) record.macaroon += item.amount;
    else if (isDue && item.item_type == ItemType::Coin) record.coin += item.amount;
    else if (isDue && item.item_type == ItemType::EventTourTicket) TourOf(session, master).playable_count += item.amount;
    else if (isDue) Give(session.world, session.You(), item.mst_item_id, item.amount);
    return {{item}};
}

template <class Reply>
Reply Screen(Session& session, const EventMaster& master) {
    Reply reply;
    reply.data = master.event;
    reply.event_point = Points(session, master);
    reply.event_live_info = LiveInfo(session, master);
    reply.ranking_release_state = StateOf(master, session.now);
    if (master.mst_card_id) reply.event_reward_card_list = {RewardCard(session, master)};
    // Reads the flag and clears it in one step, so the news is told once: the next call gets false
    // unless something has set the flag again. The session receives the same value as the reply.
    reply.is_receive_event_reward_present = session.reportsNews = std::exchange(RecordOf(session, master).has_news, false);
    return reply;
}
GetEventType3Reply EventType3(Session& session, const GetEventType3Args& args) {
    const EventMaster& master = EventById(session, args.mst_event_id);
    auto reply = Screen<GetEventType3Reply>(session, master);
    reply.event_macaroon = Items(session, master);
    return reply;
}
GetEventType4Reply EventType4(Session& session, const GetEventType4Args& args) {
    const EventMaster& master = EventById(session, args.mst_event_id);
    auto reply = Screen<GetEventType4Reply>(session, master);
    reply.event_tour = TourOf(session, master);
    reply.course_cost_status_list = TourPrices(session);
    return reply;
}

// ---- rankings ----

// A producer who appears only in rankings. All of these have a high level. The first three have the highest, since their scores need it.
UserSummary Rival(const World& world, RankingType type, int place) {
    constexpr int LeastLevel = 40, MostLevel = 90, LevelsBetweenFirst = 20;
    const auto& names = world.rival_name_list;
    const auto& users = world.user_list;
    if (names.empty() || users.empty()) return {};
    const size_t number = size_t(place) * (type == RankingType::Score ? 61 : 47);  // so that the two rankings differ
    UserSummary user{.user_id = Format("rival-{0}", number), .name = names[number % names.size()]};
    // The lower limit falls by 20 for each place: 90 for the first, 70 for the second and 50 for
    // the third. From the fourth on it would be 30 or less, so LeastLevel holds it at 40.
    user.level = Between(std::max(MostLevel - LevelsBetweenFirst * (place - 1), LeastLevel), MostLevel + 1, int(number));
    user.favorite_card = users[number % users.size()].favorite_card;
    FillByLevel(world, user);
    return user;
}

// A ranking as it was counted before the player opened it, so that all its pages fit together. Only her own score is newer.
struct Tally {
    // A reference, so a Tally must not outlive the master data it was made from.
    const EventMaster& master;
    RankingType type;
    DateTime date;
    double share;  // how much of their final points the rivals have earned, from 0 to 1
    // A rank of 0 means that the player is not ranked.
    Ranked own;
    int count;  // of all who are ranked
};

// Returns a reference, so that MyRanking can store a new date through it. The two rankings have
// separate dates, and opening one does not move the other.
std::string& TallyDate(EventRecord& record, RankingType type) {
    return type == RankingType::Score ? record.score_tally_date : record.point_tally_date;
}

Tally TallyOf(const Session& session, int mst_event_id, RankingType type) {
    const EventMaster& master = EventById(session, mst_event_id);
    EventRecord& record = RecordOf(session, master);
    const DateTime date = DateTime::Parse(TallyDate(record, type)).value_or(LastTally(session.now));
    // The share follows from the stored date and not from the present time. Rivals thus keep their
    // points while the player turns pages, even if a newer tally has become due.
    const double share = ShareOver(master, date);
    const Ranked own = RankOf(master, record, type, share);
    // The player adds one to the count only if she is ranked.
    return {master, type, date, share, own, RivalCount(master, share) + (own.rank > 0)};
}

RankingStatus Entry(Session& session, const Tally& tally, int rank) {
    RankingStatus entry;
    const bool isOwn = rank == tally.own.rank;
    // Rivals are numbered as if the player were not there. If she has rank 5, ranks 1 to 4 are
    // places 1 to 4, and rank 6 is place 5. Without this shift, the rival at place 5 would be
    // missing. If she is unranked, place and rank are equal.
    const int place = tally.own.rank && rank > tally.own.rank ? rank - 1 : rank;
    entry.user_summary = isOwn ? OwnSummary(session) : Rival(session.world, tally.type, place);
    entry.user_id = entry.user_summary.user_id;
    entry.ranking_type = tally.type;
    entry.ranking_member_type = RankingMemberType::Individual;
    // Uses the same place as Rival above, so that a rival's name and score stay together when the
    // player's rank moves.
    entry.score = isOwn ? tally.own.score : RivalScore(tally.master, tally.type, place, tally.share);
    entry.rank = rank;
    entry.mst_event_id = IdOf(tally.master);
    return entry;
}

GetMyRankingReply MyRanking(Session& session, const GetMyRankingArgs& args) {
    // Must come before TallyOf, which reads this date. Opening her own ranking is what brings the
    // tally up to date; Ranking leaves the date alone, so later pages match.
    TallyDate(RecordOf(session, EventById(session, args.mst_event_id)), args.ranking_type) = Time(LastTally(session.now));
    const Tally tally = TallyOf(session, args.mst_event_id, args.ranking_type);
    GetMyRankingReply reply;
    reply.is_join = tally.own.rank > 0;
    if (reply.is_join) reply.ranking_status = Entry(session, tally, tally.own.rank);
    reply.summary_date = Time(tally.date);
    reply.summary_count = tally.count;
    return reply;
}

GetRankingReply Ranking(Session& session, const GetRankingArgs& args) {
    constexpr int Most = 100;
    const Tally tally = TallyOf(session, args.mst_event_id, args.ranking_type);
    GetRankingReply reply;
    reply.summary_date = Time(tally.date);
    reply.summary_count = tally.count;
    // An offset past the end becomes count + 1, which gives an empty page. With 250 ranked, offset
    // 201 and limit 100, the page runs from 201 up to but not including 251, so it has 50 entries.
    // An empty ranking gives 1 for both ends.
    const int first = std::clamp(args.offset_rank, 1, reply.summary_count + 1);
    // The limit is clamped before the addition, so a negative one gives an empty page and a huge
    // one cannot overflow.
    const int end = std::min(first + std::clamp(args.limit, 0, Most), reply.summary_count + 1);
    for (int rank = first; rank < end; ++rank) reply.ranking_list.push_back(Entry(session, tally, rank));
    return reply;
}

}  // namespace

void AddEventCalls(Calls& calls) {
    calls.On(EventService::GetEventList, [](Session& session, const GetEventListArgs&) {
        GetEventListReply reply;
        // The event and the day's schedule are looked up separately, so the reply may have either
        // one without the other.
        if (const EventMaster* master = EventOpen(session)) reply.event_list = {master->event};
        if (const EventScheduleStatus* today = ThemeAt(session.world, session.now)) reply.today_event_schedule = *today;
        return reply;
    });
    calls.On(EventService::GetEventScheduleList, [](Session& session, const GetEventScheduleListArgs&) {
        const EventMaster* master = EventOpen(session);
        return master ? GetEventScheduleListReply{master->schedule_list} : GetEventScheduleListReply();
    });
    calls.On(EventService::GetEventLiveInfo, [](Session& session, const GetEventLiveInfoArgs&) {
        // Asks for a macaroon event in particular, while GetEventPoint below accepts an event
        // without naming a type.
        const EventMaster* master = EventNow(session, EventType::Macaroon);
        return master ? GetEventLiveInfoReply{LiveInfo(session, *master)} : GetEventLiveInfoReply();
    });
    calls.On(EventService::GetEventMacaroon, [](Session& session, const GetEventMacaroonArgs&) {
        const EventMaster* master = EventNow(session, EventType::Macaroon);
        return master ? GetEventMacaroonReply{Items(session, *master)} : GetEventMacaroonReply();
    });
    calls.On(EventService::GetEventPoint, [](Session& session, const GetEventPointArgs&) {
        const EventMaster* master = EventNow(session);
        return master ? GetEventPointReply{Points(session, *master)} : GetEventPointReply();
    });
    calls.On(EventService::GetEventRankingRewardList, Rewards);
    calls.On(EventLoginBonusService::ExecuteEventLoginBonus, LoginBonus);
    calls.On(EventType3Service::GetEventType3, EventType3);
    calls.On(EventType4Service::GetEventType4, EventType4);
    calls.On(EventService::GetEventTour,
             [](Session& session, const GetEventTourArgs&) { return GetEventTourReply{TourOf(session, TourNow(session))}; });
    calls.On(EventService::PrepareEventTour, [](Session& session, const PrepareEventTourArgs& args) {
        return PrepareEventTourReply{DealTour(session, LiveCourse(args.selected_course))};
    });
    calls.On(RankingService::GetMyRanking, MyRanking);
    calls.On(RankingService::GetRanking, Ranking);
}

}  // namespace StandIn
