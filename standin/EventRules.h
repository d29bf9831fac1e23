// The event whose turn it is: what lives and jobs are worth in it, where that puts the player among the others, and what her place
// brings in the end.
#pragma once
#include "standin/Goods.h"

namespace StandIn {

const EventMaster* EventOpen(const Session& session);  // whose pages are open; after the last day of play they tell the results
const EventMaster* EventNow(const Session& session);   // that is played
const EventMaster* EventNow(const Session& session, EventType kind);
const EventMaster& EventOf(const Session& session, int mst_event_id);  // whose pages are open; raises an error for any other
RankingReleaseState StateOf(const EventMaster& master, DateTime now);
EventRecord& RecordOf(Session& session, const EventMaster& master);  // begins anew each time that the event is held

void SendReward(Session& session, const EventRewardItemStatus& reward, const std::string& comment);  // into the present box
void CompleteCard(const World& world, EventRewardItemStatus& reward);  // with what the texts leave out of cards

// What the calendar has changed since a player's last call: final places bring their rewards, once, an event that has begun
// opens its first stories, and of the events' songs she sees the one that can be played.
void FollowEvents(Session& session);

// What points bring, as the results of lives and jobs tell it.
struct EventGain {
    int mst_event_id = 0;
    EventType event_type = EventType::None;
    ResultEventPoint result_event_point;
    std::vector<MstEventRankingPointRewardStatus> event_point_reward_list;
    int release_mst_event_story_id = 0;

    template <class Reply>
    void Tell(Reply& reply) const {
        reply.mst_event_id = mst_event_id;
        reply.event_type = event_type;
        reply.result_event_point = result_event_point;
        reply.event_point_reward_list = event_point_reward_list;
        reply.release_mst_event_story_id = release_mst_event_story_id;
    }
};
EventGain GainPoints(Session& session, const EventMaster& master, int points);

// ---- days that have a theme ----

const EventScheduleStatus* ThemeOfDay(const Session& session);  // none on other days
// How many times over it makes what lives and jobs bring, and what comes besides.
struct DayBonus {
    int money = 1, fans = 1, medals = 1, coins = 1;
    std::vector<int> item_list;
};
DayBonus BonusOfDay(const Session& session, IdolType type);  // of the song or the job
// Coins, in an event that has them, and what the day brings besides lie among the drops.
void DropForEvent(Session& session, const DayBonus& bonus, const Gain& gain, LiveResultDropReward& drop);

// ---- lives ----

bool IsEventSong(const Session& session, int mst_song_id);
bool IsTourSong(const Session& session, int mst_song_id);
bool IsBoosted(const EventMaster& master, DateTime now);  // then the song can be played for several times its price
Payment PriceOfEventSong(const Session& session, int cost, int times);
int EventPoints(int cost, int score_rank);
// Points, items, the rewards that they reach and the stories that they open.
void CountForEvent(Session& session, int mst_song_id, const Payment& paid, const FinishSongArgs& args, FinishSongReply& reply);

// ---- ranking ----

struct Ranked {
    int rank;      // 0: no part in it
    double score;
};
double ShareOver(const EventMaster& master, DateTime now);  // so much of their points the others have by now, up to 1
double RivalScore(const EventMaster& master, RankingType type, int place, double progress);  // of the others alone, from 1 on
Ranked RankOf(const EventMaster& master, const EventRecord& record, RankingType type, double progress);

}  // namespace StandIn
