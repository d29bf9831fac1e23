/*
 * Decides which event is on, keeps the player's record of it, sends its rewards and works out her
 * place among computed rivals. FollowEvents runs ahead of a call's own function: it pays for
 * finished events, makes sure that the open event has a record, and opens stories and songs.
 * GainPoints, CountForEvent and DropForEvent then add to that record, and RecordOf raises an error
 * if there is none. Rivals aren't stored: RivalScore computes them from the event's data, and
 * RankOf compares the record with them.
 */
#include "standin/EventRules.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Format.h"
#include "standin/LiveRules.h"

namespace StandIn {

namespace {

bool HasTitle(const Player& player, int title) {  // also if it still lies in the present box
    const auto inBox = [](const PresentStatus& present) { return present.achievement.mst_achievement_id; };
    return std::ranges::count(player.progress.achievement_list, title) || std::ranges::count(player.present_list, title, inBox);
}

// Sends the rewards for a place, and all titles for worse ones: a place among the best 100 also brings the title for the best 500. Titles that
// the player has already are left out. `paid` is the place for which she got rewards before, or 0. Returns whether anything was sent.
template <class Reward, class Items>
bool PayForPlace(Session& session, int rank, int& paid, const std::vector<Reward>& rewards, Items items, const char* comment) {
    // A range of places goes from upper_rank to lower_rank; a negative lower_rank leaves it open
    // at the end.
    const auto reached = std::ranges::find_if(
        rewards, [=](const Reward& reward) { return reward.upper_rank <= rank && (rank <= reward.lower_rank || reward.lower_rank < 0); });
    if (rank <= 0 || reached == rewards.end()) return false;
    const int before = std::exchange(paid, rank);
    // Rewards other than titles are due only on entering a better range than before. Going from
    // place 450 to 80 pays for the range 1 to 100; going from 80 to 60 pays nothing more.
    const bool isNew = before == 0 || (before > reached->lower_rank && reached->lower_rank >= 0);
    bool hasSent = false;
    for (const Reward& reward : rewards)
        for (const EventRewardItemStatus& item : reward.*items) {
            const int title = item.mst_achievement_id;
            const bool isDue = title ? reward.upper_rank >= reached->upper_rank && !HasTitle(session.You(), title) : isNew && &reward == &*reached;
            if (!isDue) continue;
            SendReward(session, item, Format(comment, rank));
            hasSent = true;
        }
    return hasSent;
}

}  // namespace

const EventMaster* EventOpen(const Session& session) {
    for (const EventMaster& master : session.world.event_master_list)
        if (Calendar{session.now}.IsWithin(master.event.page_begin_date, master.event.page_end_date)) return &master;
    return nullptr;
}

const EventMaster* EventAt(const World& world, DateTime time) {
    // StateOf gives Session even for a time before the event begins, so IsWithin has to rule that
    // out.
    for (const EventMaster& master : world.event_master_list)
        if (Calendar{time}.IsWithin(master.event.begin_date, "") && StateOf(master, time) == RankingReleaseState::Session) return &master;
    return nullptr;
}

const EventMaster* EventNow(const Session& session) { return EventAt(session.world, session.now); }

const EventMaster* EventNow(const Session& session, EventType kind) {
    const EventMaster* master = EventNow(session);
    return master && master->event.event_type == kind ? master : nullptr;
}

// Goes by the time of payment, so a live that was paid in the last minutes of play still counts
// when it ends, until the results are fixed.
const EventMaster* EventOf(const Session& session, const Payment& paid) {
    const EventMaster* master = EventAt(session.world, paid.Date(session.now));
    return master && StateOf(*master, session.now) != RankingReleaseState::Fix ? master : nullptr;
}

const EventMaster& EventById(const Session& session, int mst_event_id) {
    const EventMaster* master = EventOpen(session);
    if (!master || master->event.mst_event_id != mst_event_id) throw CallError{Error::EventNotFound};
    return *master;
}

RankingReleaseState StateOf(const EventMaster& master, DateTime now) {
    const TimeSpan since = now - DateTime::Parse(master.event.begin_date).value_or(now);
    return since < TimeSpan::Of(EventMaster::DaysOfPlay, 0)         ? RankingReleaseState::Session
           : since < TimeSpan::Of(EventMaster::DaysUntilResults, 0) ? RankingReleaseState::Aggregate
                                                                    : RankingReleaseState::Fix;
}

static const EventMaster* MasterOf(const Session& session, const EventRecord& record) {
    const auto& all = session.world.event_master_list;
    const auto master = std::ranges::find(all, record.mst_event_id, [](const EventMaster& one) { return one.event.mst_event_id; });
    return master == all.end() ? nullptr : &*master;
}

// The player's places in an event, if its results are out and she has a place.
static std::optional<GalleryEventStatus> ResultOf(const Session& session, const EventRecord& record) {
    const EventMaster* master = MasterOf(session, record);
    const auto begin = DateTime::Parse(record.begin_date);
    // An event without rivals has no ranking, and so no result.
    if (!master || master->rival_count == 0 || !begin || session.now < begin->AddDays(EventMaster::DaysUntilResults)) return std::nullopt;
    // Progress 1 stands for the end of play, when the rivals have all their points.
    const int point = RankOf(*master, record, RankingType::Point, 1).rank;
    const int score = RankOf(*master, record, RankingType::Score, 1).rank;
    if (point == 0 && score == 0) return std::nullopt;
    return GalleryEventStatus{.mst_event_id = record.mst_event_id,
                              .point = double(record.point),
                              .point_ranking = point,
                              .point_ranking_count = master->rival_count + 1,
                              .high_score = double(record.high_score),
                              .high_score_ranking = score,
                              .high_score_ranking_count = master->rival_count + 1,
                              .begin_date = record.begin_date,
                              .end_date = Time(begin->AddDays(EventMaster::DaysOfPlay))};
}

static auto FindRecord(std::vector<EventRecord>& list, const EventStatus& event) {
    // The begin date tells apart the times when the same event was held.
    return std::ranges::find_if(
        list, [&](const EventRecord& record) { return record.mst_event_id == event.mst_event_id && record.begin_date == event.begin_date; });
}

// Relies on FollowEvents having begun the record. BeginRecord inserts into this vector and moves
// its elements, so a reference must not be kept across a call of it.
EventRecord& RecordOf(const Session& session, const EventMaster& master) {
    auto& list = session.You().event_record_list;
    const auto record = FindRecord(list, master.event);
    if (record == list.end()) throw CallError{Error::EventNotFound};
    return *record;
}

// Each time an event is held, the player gets a new record. The earlier ones are kept, since the clock may be wrong now and right again later.
static void BeginRecord(Session& session, const EventMaster& master) {
    auto& list = session.You().event_record_list;
    auto record = FindRecord(list, master.event);
    // CopiesOf runs before the event can send its card, so it counts earlier copies only. For a
    // record that exists, clearing is_paid lets PayForPlaces run again at the real end; point_rank
    // and score_rank then keep it from sending the same rewards twice.
    if (record == list.end())
        record = list.insert(record, {master.event.mst_event_id, master.event.begin_date, CopiesOf(session.You(), master.mst_card_id)});
    else if (StateOf(master, session.now) != RankingReleaseState::Fix) record->is_paid = false;  // the clock may have been ahead
    std::rotate(list.begin(), record, record + 1);  // older versions of the server only look at an event's first record
}

std::vector<GalleryEventStatus> EventResults(const Session& session) {
    const Player& player = session.You();
    auto results = player.event_result_list;
    for (const EventRecord& record : player.event_record_list)
        if (const auto result = ResultOf(session, record)) results.push_back(*result);
    // Compares the dates as text, which puts the latest event first as long as they are written
    // year first, as Time does.
    std::ranges::sort(results, std::greater(), &GalleryEventStatus::begin_date);
    return results;
}

static void PayForPlaces(Session& session) {
    for (EventRecord& record : session.You().event_record_list) {
        const auto begin = DateTime::Parse(record.begin_date);
        if (record.is_paid || !begin || session.now - *begin < TimeSpan::Of(EventMaster::DaysUntilResults, 0)) continue;
        // Set before the event is looked up, so a record whose event no longer exists is settled,
        // too, and not tried again on each call.
        record.is_paid = true;
        const EventMaster* master = MasterOf(session, record);
        if (!master) continue;
        const auto rank = [&](RankingType type) { return RankOf(*master, record, type, 1).rank; };
        const bool hasPoints = PayForPlace(session, rank(RankingType::Point), record.point_rank, master->ranking_reward_list,
                                           &MstEventRankingRewardStatus::event_ranking_reward_item_list, "Rank {0:#,0} by points in the event.");
        const bool hasScore =
            PayForPlace(session, rank(RankingType::Score), record.score_rank, master->high_score_reward_list,
                        &MstEventHighScoreRankingRewardStatus::event_high_score_ranking_reward_item_list, "Rank {0:#,0} by score in the event.");
        record.has_news = hasPoints || hasScore;
    }
}

void SendReward(Session& session, const EventRewardItemStatus& reward, const std::string& comment) {
    // An amount of 0 is sent as 1, so rewards may leave it out. If several ids are set, a card
    // goes before a title, and a title before an item.
    PresentStatus present{.comment = comment, .amount = std::max(reward.amount, 1)};
    present.present_type = reward.mst_card_id ? PresentType::Card : reward.mst_achievement_id ? PresentType::Achievement : PresentType::Item;
    present.item.mst_item_id = reward.mst_item_id;
    present.card.mst_card_id = reward.mst_card_id;
    present.achievement.mst_achievement_id = reward.mst_achievement_id;
    SendPresent(session.world, session.You(), std::move(present), session.now);
}

int CopiesOf(const Player& player, int mst_card_id) {
    const auto presents = std::ranges::count(player.present_list, mst_card_id, [](const PresentStatus& present) { return present.card.mst_card_id; });
    const auto owned = std::ranges::find(player.card_list, mst_card_id, &CardStatus::mst_card_id);
    // An owned card counts once for itself and once for each master rank: with rank 2 and another
    // copy in the box, the result is 4.
    return int(presents) + (owned == player.card_list.end() ? 0 : 1 + owned->master_rank);
}

void CountFromEarlier(const World& world, const EventRecord& record, std::vector<EventRewardItemStatus>& rewards) {
    for (EventRewardItemStatus& reward : rewards) {
        if (!reward.mst_card_id) continue;
        // Rank 2 with 3 earlier copies becomes 5. If the limit is 4, the entry turns into a master
        // piece instead. Its rarity has to be found first, since the new entry no longer has the
        // card's id.
        reward.master_rank += record.earlier_copies;
        if (reward.master_rank <= world.game_setting.max_master_rank) continue;
        Player nobody;
        const Rarity rarity = NewCard(world, nobody, reward.mst_card_id).rarity;
        reward = {.mst_item_id = MasterPiece(rarity), .amount = 1, .item_type = ItemType::MasterLesson};
    }
}

void CompleteCard(const World& world, EventRewardItemStatus& reward) {
    if (!reward.mst_card_id) return;
    Player nobody;
    const CardStatus card = NewCard(world, nobody, reward.mst_card_id);
    reward.resource_id = card.resource_id;
    reward.rarity = card.rarity;
    reward.idol_type = card.idol_type;
    reward.ex_type = card.ex_type;
    if (const auto costume = CostumeOf(world, card.mst_costume_id, card.mst_idol_id)) reward.costume_list = {*costume};
}

// Opens the stories for which the player has enough points, except the epilogue. Returns the id of the first story opened now, or 0.
static int ReleaseStories(Session& session, const EventMaster& master) {
    int first = 0;
    const int points = RecordOf(session, master).point;
    for (EventStoryStatus& story : session.You().event_story_list) {
        if (story.mst_event_id != master.event.mst_event_id || story.is_released || story.release_event_point > points ||
            IsEpilogue(session.world, story))
            continue;
        story.is_released = true;
        story.released_date = Time(session.now);
        // Several stories may open at once; the first one in the list is reported.
        if (!first) first = story.mst_event_story_id;
    }
    return first;
}

void FollowEvents(Session& session) {
    // BeginRecord must run before ReleaseStories, which reads the points through RecordOf and
    // would otherwise fail with EventNotFound.
    PayForPlaces(session);
    if (const EventMaster* master = EventOpen(session)) BeginRecord(session, *master);
    if (const EventMaster* master = EventNow(session)) ReleaseStories(session, *master);
    bool changes = false;
    for (SongStatus& song : session.You().song_list) {
        const bool isVisible = song.song_type == SongType::Event ? IsEventSong(session, song.mst_song_id) : song.is_visible;
        changes |= isVisible != song.is_visible;
        song.is_visible = isVisible;
    }
    // FollowEvents runs before each call of a known player, so live points are computed anew only
    // after a change.
    if (changes) UpdateLivePoints(session.You());
}

EventGain GainPoints(Session& session, const EventMaster& master, int points) {
    EventRecord& record = RecordOf(session, master);
    // Built before the points are added, since it holds the old total next to the new one.
    EventGain gain{record.mst_event_id, master.event.event_type, {record.mst_event_id, record.point, record.point + points}, {}, 0};
    record.point += points;
    const auto& rewards = master.point_reward_list;
    // received_count is the index of the next reward, so the list must be sorted by value. With
    // rewards at 100, 300 and 600, going from 90 to 340 points sends two and leaves the count at
    // 2.
    while (size_t(record.received_count) < rewards.size() && rewards[size_t(record.received_count)].value <= record.point) {
        const MstEventRankingPointRewardStatus& reached = rewards[size_t(record.received_count++)];
        for (const EventRewardItemStatus& reward : reached.event_ranking_point_reward_item_list) SendReward(session, reward, "Event reward");
        // The reply gets a copy, so marking it as received and changing its rank leaves the
        // event's own data as it is.
        gain.event_point_reward_list.push_back(reached);
        gain.event_point_reward_list.back().is_received = true;
        CountFromEarlier(session.world, record, gain.event_point_reward_list.back().event_ranking_point_reward_item_list);
    }
    // Comes after the points are added, since ReleaseStories reads them from the record.
    gain.release_mst_event_story_id = ReleaseStories(session, master);
    return gain;
}

// ---- days that have a theme ----

const EventScheduleStatus* ThemeAt(const World& world, DateTime time) {
    const EventMaster* master = EventAt(world, time);
    if (!master) return nullptr;
    // Days are counted from the event's beginning, not from midnight: 30 hours after it, the theme
    // is schedule_list[1]. Days beyond the list have none.
    const auto day = size_t((time - DateTime::Parse(master->event.begin_date).value_or(time)).Days());
    return day < master->schedule_list.size() ? &master->schedule_list[day] : nullptr;
}

DayBonus BonusOf(const Session& session, const Payment& paid, IdolType type) {
    constexpr int LessonTicket = 201, Crystal = 34;
    // The theme at the time of payment holds, so a live that runs into the next day keeps the
    // bonus under which it was paid.
    const EventScheduleStatus* today = ThemeAt(session.world, paid.Date(session.now));
    if (!today) return {};
    switch (today->event_schedule_type) {
        case EventScheduleType::Money: return {.money = 2};
        case EventScheduleType::LessonTicket: return {.item_list = {LessonTicket}};
        case EventScheduleType::Awaking: return {.item_list = {Crystal}};
        case EventScheduleType::GashaMedal: return {.medals = 2};
        case EventScheduleType::Princess:
        case EventScheduleType::Fairy:
        case EventScheduleType::Angel:
        case EventScheduleType::All:
            // Relies on the schedule types from Princess on having the same order as the idol
            // types from 1 on: Princess fits type 1, the one after it type 2.
            return int(type) == int(today->event_schedule_type) - int(EventScheduleType::Princess) + 1 ? DayBonus{.fans = 2, .coins = 2} : DayBonus();
        case EventScheduleType::Full: return {.money = 2, .fans = 2, .medals = 2, .coins = 2, .item_list = {LessonTicket, Crystal}};
        default: return {};
    }
}

void DropForEvent(Session& session, const Payment& paid, const DayBonus& bonus, const Gain& gain, LiveResultDropReward& drop) {
    // Only lists the drop in the reply. The player's items or her record have to be changed
    // separately.
    const auto add = [&](int mst_item_id, int amount) {
        const ItemType type = ItemMaster(session.world, mst_item_id).item_type;
        drop.drop_reward_box_list.push_back(
            {{.reward_type = RewardType::Item, .mst_item_id = mst_item_id, .item_type = type, .amount = amount}, {}, DropRewardGroupType::Event});
    };
    for (const int item : bonus.item_list) {
        Give(session.world, session.You(), item, gain.portions);
        add(item, gain.portions);
    }
    const EventMaster* master = EventOf(session, paid);
    // With coins = 2, 30 stamina bring 60 coins. They are added to the event's record, not given
    // as items.
    const int coins = gain.stamina * bonus.coins;
    if (!master || master->event.event_type != EventType::VantorLiveCollection || coins <= 0) return;
    RecordOf(session, *master).coin += coins;
    add(master->mst_item_id, coins);
}

// ---- lives ----

bool IsEventSong(const Session& session, int mst_song_id) {
    const EventMaster* master = EventNow(session, EventType::Macaroon);
    return master && master->mst_song_id == mst_song_id;
}

bool IsTourSong(const Session& session, int mst_song_id) {
    // Goes by the page dates, unlike IsEventSong, so it can still hold after the days of play.
    const EventMaster* master = EventOpen(session);
    return master && master->event.event_type == EventType::Tour && master->mst_song_id == mst_song_id;
}

bool IsBoosted(const EventMaster& master, DateTime now) {
    // Equal dates mean that the event has no boost. Otherwise the boost lasts from its begin date
    // until the event's pages close.
    return master.event.boost_begin_date != master.event.boost_end_date &&
           Calendar{now}.IsWithin(master.event.boost_begin_date, master.event.page_end_date);
}

// `times` multiplies the number of items to pay and the event points, but no other earnings.
Payment PriceOfEventSong(const Session& session, int cost, int times) {
    constexpr int ItemsPerStamina = 4;
    // Call this only while an event is in play, since the boost is looked up in EventNow. Cost 20
    // with times 3 gives price 5 and macaroon 60; the price doesn't depend on `times`.
    if (times < 1 || times > 4 || (times > 1 && !IsBoosted(*EventNow(session), session.now))) throw CallError{Error::EventInvalidMacaroonCount};
    return {.price = cost / ItemsPerStamina, .macaroon = cost * times};
}

// Brings 3 points for each unit of cost, and 0.4 more for each score rank up to 5. Cost 20 at rank
// 3: 20 * 42 / 10 = 84. Fractions are dropped.
int EventPoints(int cost, int score_rank) { return cost * (30 + 4 * std::clamp(score_rank, 0, 5)) / 10; }

void CountForEvent(Session& session, int mst_song_id, const Payment& paid, const FinishSongArgs& args, FinishSongReply& reply) {
    const EventMaster* master = EventOf(session, paid);
    if (!master || master->event.event_type != EventType::Macaroon) return;
    EventRecord& record = RecordOf(session, *master);
    const bool isOwnSong = master->mst_song_id == mst_song_id;
    // `macaroon` already includes the factor `times`, while `price` doesn't. The event's song at
    // cost 20 and times 2 has macaroon 40, which makes 200 points at rank 5.
    const int points = EventPoints(paid.macaroon ? paid.macaroon : paid.price * paid.times, args.score_rank);
    // Tell has to come first, since the next line takes the event's id from the reply.
    GainPoints(session, *master, points).Tell(reply);
    reply.result_macaroon = {reply.mst_event_id, record.macaroon, record.macaroon + (isOwnSong ? 0 : points)};
    record.macaroon = reply.result_macaroon.after_macaroon;
    if (isOwnSong) record.high_score = std::max(record.high_score, args.score);
}

// ---- ranking ----

DateTime LastTally(DateTime now) {
    constexpr int64_t Period = 10 * TimeSpan::Minute;
    return now - TimeSpan(now.Ticks() % Period);
}

double ShareOver(const EventMaster& master, DateTime now) {
    constexpr double Exponent = 0.6;                         // below 1, so rivals earn most in the first days
    constexpr TimeSpan FirstShows = TimeSpan::Of(0, 0, 10);  // nobody has points before the first shows are over
    const TimeSpan since = now - DateTime::Parse(master.event.begin_date).value_or(now) - FirstShows;
    // The clamp keeps the base from being negative, for which pow gives no number, and holds the
    // share at 1 once play is over. Halfway through, the share is about 0.66.
    return std::pow(std::clamp(since.TotalDays() / EventMaster::DaysOfPlay, 0.0, 1.0), Exponent);
}

// Without this, RivalScore would give rivals 1 point even before the first shows are over.
int RivalCount(const EventMaster& master, double progress) { return progress > 0 ? master.rival_count : 0; }

// A few rivals are far ahead, most are close together, and the last ones have hardly played.
double RivalScore(const EventMaster& master, RankingType type, int place, double progress) {
    const double behind = double(place) / (master.rival_count + 1);
    // High scores don't grow with progress. Subtracting the place keeps neighbours apart after
    // rounding. With best_score 1,000,000 and 99 rivals, place 4 has about 1,000,000 * 0.65 * 0.97
    // = 630,500.
    if (type == RankingType::Score) return std::floor(master.best_score * (0.3 + 0.7 / std::sqrt(double(place))) * (1 - 0.75 * behind)) - place;
    // With best_point 100,000, 99 rivals and progress 1, place 16 has about 100,000 * 0.5 * 0.84 *
    // 0.84 = 35,280.
    return std::max(std::floor(master.best_point * progress * std::pow(double(place), -0.25) * (1 - behind) * (1 - behind)), 1.0);
}

Ranked RankOf(const EventMaster& master, const EventRecord& record, RankingType type, double progress) {
    const int score = type == RankingType::Score ? record.high_score : record.point;
    // Rank 0 tells callers that she has no place.
    if (score <= 0) return {0, 0};
    // Rivals come in order from the best down, so counting stops at the first who isn't better. A
    // tie goes to the player: against 900, 700 and 500, a score of 700 gets place 2.
    int better = 0;
    while (better < RivalCount(master, progress) && RivalScore(master, type, better + 1, progress) > score) ++better;
    return {better + 1, double(score)};
}

}  // namespace StandIn
