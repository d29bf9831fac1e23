// What lives are worth in the event that is held, and where that puts the player among the others.
#pragma once
#include "standin/Goods.h"

namespace StandIn {

const EventMaster* EventNow(const Session& session);  // none between events
const EventMaster& EventOf(const Session& session, int mst_event_id);  // raises an error for none that is held
EventRecord& RecordOf(Player& player, int mst_event_id);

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
