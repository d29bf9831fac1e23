// What lives are worth in the event that is held, and where that puts the player among the others.
#pragma once
#include "standin/Goods.h"

namespace StandIn {

const EventMaster* EventNow(const Session& session, EventType kind = EventType::Macaroon);  // none between events
const EventMaster& EventOf(const Session& session, int mst_event_id);  // raises an error for none that is held
EventRecord& RecordOf(Player& player, int mst_event_id);

// What points bring, as the results of lives and jobs tell it.
struct EventGain {
    int mst_event_id;
    EventType event_type;
    ResultEventPoint result_event_point;
    std::vector<MstEventRankingPointRewardStatus> event_point_reward_list;
    int release_mst_event_story_id;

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

// ---- lives ----

bool IsEventSong(const Session& session, int mst_song_id);
bool IsBoosted(const EventMaster& master, DateTime now);  // then the song can be played for several times its price
void PayForEventSong(Session& session, int cost, int times);
int EventPoints(int cost, int score_rank);
// Points, items, the rewards that they reach and the story that they open.
void CountForEvent(Session& session, int mst_song_id, int cost, const FinishSongArgs& args, FinishSongReply& reply);

// ---- ranking ----

struct Ranked {
    int rank;      // 0: no part in it
    double score;
};
double RivalScore(const EventMaster& master, RankingType type, int place);  // of the others alone, from 1 on
Ranked RankOf(const EventMaster& master, const EventRecord& record, RankingType type);

}  // namespace StandIn
