// The current event: what lives and jobs earn in it, the player's place in its ranking, and the rewards for her final place.
#pragma once
#include "standin/Goods.h"

namespace StandIn {

const EventMaster* EventOpen(const Session& session);           // the event whose pages are open; they close two days after its end
const EventMaster* EventAt(const World& world, DateTime time);  // the event that could be played then, at most four weeks ago; null: none
const EventMaster* EventNow(const Session& session);
const EventMaster* EventNow(const Session& session, EventType kind);
// The event for which a live or a job counts: the one in which it was begun, however late it ends. Null once the results are final.
const EventMaster* EventOf(const Session& session, const Payment& paid);
const EventMaster& EventById(const Session& session, int mst_event_id);  // raises an error when the pages of this event aren't open
RankingReleaseState StateOf(const EventMaster& master, DateTime now);
EventRecord& RecordOf(const Session& session, const EventMaster& master);  // the event's pages must be open
std::vector<GalleryEventStatus> EventResults(const Session& session);      // the player's places in all past events, the newest first

void SendReward(Session& session, const EventRewardItemStatus& reward, const std::string& comment);  // into the present box
// Copies of a card that the player has or finds among her presents. Each one after the first brings a master rank.
int CopiesOf(const Player& player, int mst_card_id);
// Raises the master ranks of cards among an event's rewards, which count from the first copy, by the copies that the player already had.
// A card that has the highest rank already becomes a master piece.
void CountFromEarlier(const World& world, const EventRecord& record, std::vector<EventRewardItemStatus>& rewards);
void CompleteCard(const World& world, EventRewardItemStatus& reward);  // for a card, fills in the members that content/server leaves out

// Applies what the date has changed since the player's previous call. Sends the rewards for final places, once. If an event has begun, creates
// the player's record of it and opens its first stories. An event's song is visible only while the event runs; a tour's song never is.
void FollowEvents(Session& session);

// Event points earned and what they unlock, as the replies to finished lives and jobs report it.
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

const EventScheduleStatus* ThemeAt(const World& world, DateTime time);  // null on days without one
// Factors for the earnings of lives and jobs, and extra items.
struct DayBonus {
    int money = 1, fans = 1, medals = 1, coins = 1;
    std::vector<int> item_list;
};
DayBonus BonusOf(const Session& session, const Payment& paid, IdolType type);  // of the day of payment; type: that of the song or job
// Gives the player the event's coins, if it has any, and the day's extra items, and adds them to the drops.
void DropForEvent(Session& session, const Payment& paid, const DayBonus& bonus, const Gain& gain, LiveResultDropReward& drop);

// ---- lives ----

bool IsEventSong(const Session& session, int mst_song_id);
bool IsTourSong(const Session& session, int mst_song_id);
// If so, players can pay a multiple of the price of the event's song, or of a tour's live or job, for more points.
bool IsBoosted(const EventMaster& master, DateTime now);
Payment PriceOfEventSong(const Session& session, int cost, int times);
int EventPoints(int cost, int score_rank);
// Adds the event points and event items that a live earns, and gives the rewards and stories that the points unlock.
void CountForEvent(Session& session, int mst_song_id, const Payment& paid, const FinishSongArgs& args, FinishSongReply& reply);

// ---- ranking ----

struct Ranked {
    int rank;  // 0: not ranked
    double score;
};
DateTime LastTally(DateTime now);                            // rankings are counted every ten minutes
double ShareOver(const EventMaster& master, DateTime now);   // how much of their final points the rivals have earned by now, from 0 to 1
int RivalCount(const EventMaster& master, double progress);  // 0 before they have points
double RivalScore(const EventMaster& master, RankingType type, int place, double progress);  // the rival's points or score; places start at 1
Ranked RankOf(const EventMaster& master, const EventRecord& record, RankingType type, double progress);

}  // namespace StandIn
